namespace VL2;

/// <summary>Numbers that stand for a content and are the same on every machine. They protect nothing.</summary>
public static class Encrypt
{
    public static uint GetJavaHash(string s) => KX.Utilities.GetHash(s);

    /// <summary>The checksum, and its upper and lower half in the first two parts; the other two are 0.</summary>
    public static long GetObjectCrc(string text, out int crc1, out int crc2, out int crc3, out int crc4)
        => Split(MathEncrypt.Md5(text), out crc1, out crc2, out crc3, out crc4);

    /// <inheritdoc cref="GetObjectCrc(string, out int, out int, out int, out int)"/>
    public static long GetObjectCrc(byte[] bytes, out int crc1, out int crc2, out int crc3, out int crc4)
        => Split(MathEncrypt.Md5(bytes), out crc1, out crc2, out crc3, out crc4);

    private static long Split(string digest, out int crc1, out int crc2, out int crc3, out int crc4)
    {
        var hash = GetJavaHash(digest);
        crc1 = (int)hash >> 16;
        crc2 = (int)(hash & 65535);
        crc3 = crc4 = 0;
        return hash;
    }
}
