using System.Security.Cryptography;
using System.Text;

namespace VL2.ServerApi;

/// <summary>What servers keep of a secret. A quick one is enough for what nobody can guess.</summary>
public static class SecretHash
{
    public static string Of(string? secret) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(secret ?? "")));
}
