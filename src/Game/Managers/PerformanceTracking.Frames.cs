/*
 * Adds up frame counts and times, and converts them to rates per minute.
 */
namespace VL2.Managers;

public sealed partial class PerformanceTracking
{
    /// <summary>Frames of so many seconds, and how many of them were slow.</summary>
    public readonly record struct Frames(int frames, int framesMore33ms, float time, float timeMore33ms)
    {
        public int GetFramesPerMinute() => PerMinute(frames);

        public int GetFramesMoreThan33MsPerMinute() => PerMinute(framesMore33ms);

        public static Frames operator +(Frames one, Frames other) => new(one.frames + other.frames,
            one.framesMore33ms + other.framesMore33ms, one.time + other.time, one.timeMore33ms + other.timeMore33ms);

        /// <summary>
        /// 90 frames in 1.5 seconds give 90 * 60 / 1.5 = 3600; fractions are cut off, and without
        /// time the rate is 0.
        /// </summary>
        private int PerMinute(int count) => time <= 0 ? 0 : (int)(count * 60 / time);
    }
}
