namespace VL2;

/// <inheritdoc cref="KX.MathEncrypt"/>
public static class MathEncrypt
{
    /// <inheritdoc cref="KX.MathEncrypt.Md5(string)"/>
    public static string Md5(string text) => KX.MathEncrypt.Md5(text);

    /// <inheritdoc cref="KX.MathEncrypt.Md5(byte[])"/>
    public static string Md5(byte[] bytes) => KX.MathEncrypt.Md5(bytes);
}
