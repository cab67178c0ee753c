using KX.Engine;

namespace KX.Tests.Engine;

public class ProductInfoTests
{
    [Fact]
    public void TheVersionIsWrittenAsTheServerExpectsIt() => Assert.Equal("1.16.0b", ProductInfo.VERSION.ToString());
}
