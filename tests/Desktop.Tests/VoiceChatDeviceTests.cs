/*
 * Takes a VoiceChatDevice from recording to playback without sound hardware. The input file and
 * SDL's hints have to be ready before the device opens; then nothing may arrive until isListening
 * is set, and what Play gets has to reach the output file.
 */
using Stage.Sounds;
using static SDL.SDL3;

namespace Desktop.Tests;

public sealed class VoiceChatDeviceTests
{
    /// <summary>Here, SDL reads a file instead of a microphone, and writes another one instead of using loudspeakers.</summary>
    [Fact]
    public void RecordedSpeechCanBePlayed()
    {
        var folder = Directory.CreateTempSubdirectory("velmora-speech-");
        var (spoken, heard) = (Path.Combine(folder.FullName, "spoken.raw"), Path.Combine(folder.FullName, "heard.raw"));
        // The level is constant, so a recorded piece can be recognised wherever reading starts.
        var samples = Enumerable.Range(0, 2 * VoiceChatHardware.SampleRate).SelectMany(_ => BitConverter.GetBytes(0.5f)).ToArray();
        File.WriteAllBytes(spoken, [.. samples, .. samples, .. samples, .. samples, .. samples, .. samples]);
        SDL_SetHint(SDL_HINT_AUDIO_DRIVER, "disk"u8);
        SDL_SetHint(SDL_HINT_AUDIO_DISK_INPUT_FILE, spoken);
        SDL_SetHint(SDL_HINT_AUDIO_DISK_OUTPUT_FILE, heard);
        using (var device = new VoiceChatDevice())
        {
            Assert.True(device.Open());
            var frame = new float[640];
            Thread.Sleep(100);
            Assert.Equal(0, device.ReadSamples(frame)); // it isn't listening yet
            device.isListening = true;
            // Sound arrives in its own time, hence the polling; 0.4 tells the recorded 0.5 from
            // silence.
            Assert.True(SpinWait.SpinUntil(() => device.ReadSamples(frame) > 0 && frame[0] > 0.4f, 10_000));
            device.Play(frame);
            Assert.True(SpinWait.SpinUntil(() => new FileInfo(heard).Length > 0, 10_000));
            device.isListening = false;
        }
        // Comes after the device is disposed, because Windows doesn't delete files that are still
        // open.
        folder.Delete(recursive: true);
    }
}
