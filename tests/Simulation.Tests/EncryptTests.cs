using VL2;

namespace Simulation.Tests;

public class EncryptTests
{
    [Fact]
    public void AChecksumIsTheHashOfTheDigest()
    {
        Assert.Equal(96354u, Encrypt.GetJavaHash("abc"));
        Assert.Equal(Encrypt.GetJavaHash(MathEncrypt.Md5("abc")), Encrypt.GetObjectCrc("abc", out var high, out var low, out _, out _));
        Assert.Equal(Encrypt.GetJavaHash(MathEncrypt.Md5("abc")), (uint)(high << 16 | low));
        Assert.Equal(Encrypt.GetObjectCrc("abc", out _, out _, out _, out _),
            Encrypt.GetObjectCrc("abc"u8.ToArray(), out _, out _, out _, out _));
    }
}
