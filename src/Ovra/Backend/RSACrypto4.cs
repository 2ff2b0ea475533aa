using System.Security.Cryptography;
using System.Text;

namespace Ovra.Backend;

/// <summary>Encrypts a payment card's number, so that it leaves the device only in this form.</summary>
public static class RSACrypto4
{
    /// <param name="jwkMod">Not needed: the key holds it.</param>
    /// <param name="jwkExp">Not needed either.</param>
    /// <param name="publicKeyyy">The card processor's key, a SubjectPublicKeyInfo in base64.</param>
    public static string Main(string jwkMod, string jwkExp, string publicKeyyy, string cardNumber)
    {
        using var key = RSA.Create();
        key.ImportSubjectPublicKeyInfo(Convert.FromBase64String(publicKeyyy), out _);
        return Convert.ToBase64String(key.Encrypt(Encoding.UTF8.GetBytes(cardNumber), RSAEncryptionPadding.OaepSHA1));
    }
}
