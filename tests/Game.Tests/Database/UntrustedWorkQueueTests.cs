using VL2.Database;

namespace Game.Tests.Database;

public class UntrustedWorkQueueTests
{
    [Fact]
    public async Task WorkThatNeverEndsIsGivenUp()
    {
        var (work, end) = (new UntrustedWorkQueue(TimeSpan.FromMilliseconds(20)), new ManualResetEventSlim());
        for (var i = 0; i < 3; i++) await Assert.ThrowsAsync<InvalidDataException>(() => work.Do(Hang));
        await Assert.ThrowsAsync<InvalidDataException>(() => work.Do(() => true)); // otherwise a fourth task could use up the rest of the memory
        end.Set();
        var another = new UntrustedWorkQueue(TimeSpan.FromMinutes(2));
        await Assert.ThrowsAsync<DivideByZeroException>(() => another.Do<int>(() => throw new DivideByZeroException()));
        Assert.Equal(1, await another.Do(() => 1));

        bool Hang()
        {
            end.Wait();
            return true;
        }
    }
}
