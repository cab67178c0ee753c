using VL2.ServerApi;

namespace Protocol.Tests;

public sealed class JSONTests
{
    [Fact]
    public void AProfileIsAskedForByTheMaskOfItsSections()
        => Assert.True(ProfileRequestMask.Full.Has(ProfileRequestMask.Skills) && !ProfileRequestMask.Resources.Has(ProfileRequestMask.Heroes));
}
