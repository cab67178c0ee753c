using static SDL.SDL3;

namespace Desktop.Tests;

public sealed class AudioInitializerTests
{
    /// <summary>
    /// A sound service that hangs doesn't close its devices until it continues. Neither frames nor the end of the game may wait for that.
    /// </summary>
    [Fact]
    public void ClosingADeviceOfAHangingSoundServiceDoesntBlock()
    {
        SDL_SetHint(SDL_HINT_AUDIO_DRIVER, "dummy"u8);
        using var goesOn = new ManualResetEventSlim();
        Assert.True(AudioInitializer.Enter());
        AudioInitializer.Leave(goesOn.Wait);
        Assert.False(AudioInitializer.Enter());
        goesOn.Set();
        Assert.True(SpinWait.SpinUntil(AudioInitializer.Release, 10_000));
        Assert.True(AudioInitializer.Enter());
        AudioInitializer.Leave(() => { });
    }
}
