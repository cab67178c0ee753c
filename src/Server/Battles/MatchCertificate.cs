using System.Net.Security;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;

namespace Server.Battles;

/// <summary>
/// The certificate with which a server encrypts match connections. It is created at each start, and no authority has signed it. Games recognise it by
/// its hash, which they get together with their ticket over HTTPS.
/// </summary>
public sealed class MatchCertificate : IDisposable
{
    private readonly X509Certificate2 certificate;

    internal readonly SslStreamCertificateContext context;

    public MatchCertificate()
    {
        using var key = ECDsa.Create(ECCurve.NamedCurves.nistP256);
        using var signed = new CertificateRequest("CN=velmora", key, HashAlgorithmName.SHA256)
            .CreateSelfSigned(DateTimeOffset.UnixEpoch, DateTimeOffset.UnixEpoch.AddYears(200)); // wrong clocks don't matter
        certificate = X509CertificateLoader.LoadPkcs12(signed.Export(X509ContentType.Pkcs12), null); // Windows needs a key that was loaded
        context = SslStreamCertificateContext.Create(certificate, null, offline: true);
    }

    /// <inheritdoc cref="VL2.ServerApi.ChooseGameServerResponseTO.certificate"/>
    public string hash => certificate.GetCertHashString(HashAlgorithmName.SHA256);

    /// <summary>Deletes the key, which some systems keep in a file.</summary>
    public void Dispose() => certificate.Dispose();
}
