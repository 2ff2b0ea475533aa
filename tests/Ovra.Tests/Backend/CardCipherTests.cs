/*
 * Checks card number encryption from outside, with keys made on the spot: the private key must
 * give the number back, and unusable public keys must throw instead of returning something.
 */
using System.Security.Cryptography;
using System.Text;
using Ovra.Backend;
using Xunit;

namespace Ovra.Tests.Backend;

public class CardCipherTests
{
    const string CardNumber = "4111111111111111";

    [Fact]
    public void Only_the_private_key_reads_a_card_number()
    {
        using var key = RSA.Create(2048);
        var publicKey = Convert.ToBase64String(key.ExportSubjectPublicKeyInfo());

        var first = Convert.FromBase64String(RSACrypto4.Main("", "", publicKey, CardNumber));
        // OAEP padding is random, so the same number gives different bytes each time. Both still
        // decrypt to it, so the first two arguments do not get into the plain text.
        var second = Convert.FromBase64String(RSACrypto4.Main("other", "values", publicKey, CardNumber));

        Assert.NotEqual(first, second);
        Assert.All(
            [first, second],
            cipher => Assert.Equal(CardNumber, Encoding.UTF8.GetString(key.Decrypt(cipher, RSAEncryptionPadding.OaepSHA1)))
        );
    }

    [Fact]
    public void Without_a_usable_key_nothing_is_encrypted()
    {
        using var otherKind = ECDsa.Create();

        Assert.Throws<FormatException>(() => RSACrypto4.Main("", "", "no base64!", CardNumber));
        // Valid base64, but its three bytes are no key.
        Assert.ThrowsAny<CryptographicException>(() => RSACrypto4.Main("", "", "AAAA", CardNumber));
        // A well-formed public key, though of an elliptic curve and not RSA.
        Assert.ThrowsAny<CryptographicException>(() =>
            RSACrypto4.Main("", "", Convert.ToBase64String(otherKind.ExportSubjectPublicKeyInfo()), CardNumber)
        );
    }
}
