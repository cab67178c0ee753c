using System.Security.Cryptography;
using System.Text;

namespace KX;

/// <summary>Short digests to compare contents by. Never a protection: MD5 can be forged.</summary>
public static class MathEncrypt
{
    /// <summary>The digest of the text's UTF-8 bytes.</summary>
    public static string Md5(string text) => Md5(Encoding.UTF8.GetBytes(text));

    /// <summary>32 lower-case hexadecimal digits.</summary>
    public static string Md5(byte[] bytes) => Convert.ToHexStringLower(MD5.HashData(bytes));
}
