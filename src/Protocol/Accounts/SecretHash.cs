using System.Security.Cryptography;
using System.Text;

namespace VL2.ServerApi;

/// <summary>The hash of a secret, as servers store it. Passwords need a slow hash instead.</summary>
public static class SecretHash
{
    public static string Of(string? secret) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(secret ?? "")));
}
