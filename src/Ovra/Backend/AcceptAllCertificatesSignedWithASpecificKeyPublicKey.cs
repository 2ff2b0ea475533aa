using System.Security.Cryptography.X509Certificates;

namespace Ovra.Backend;

/// <summary>
/// The second half of the certificate check. Chain, dates and host name are the platform's verdict, without which this is
/// not asked; here the server's key must also be the pinned one, if there is any.
/// </summary>
public sealed class AcceptAllCertificatesSignedWithASpecificKeyPublicKey(string PUB_KEY)
{
    public string PUB_KEY { get; } = PUB_KEY;

    public bool ValidateCertificate(byte[] certificate) =>
        PUB_KEY == ""
        || X509CertificateLoader.LoadCertificate(certificate).GetPublicKeyString().Equals(PUB_KEY, StringComparison.OrdinalIgnoreCase);
}
