using System.Security.Cryptography;
using System.Text;

namespace VL2.ServerApi;

/// <summary>The hash of a secret, as servers store it. A fast hash is enough, since these secrets can't be guessed.</summary>
public static class SecretHash
{
    public static string Of(string? secret) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(secret ?? "")));
}
