namespace VL2.Managers;

/// <summary>Counts the frames of each second, and the seconds with far fewer frames than usual. All results are ready after a minute.</summary>
public sealed class FrameStatistics
{
    private const int SecondsForMean = 30;
    private const float SecondsForSpikes = 60;

    /// <summary>If a second has fewer frames than the recent average divided by this factor, it counts as a spike.</summary>
    private const float SpikeFactor = 2.5f;

    private int sumFps;
    private float sumTimer;
    private int medianFpsAcc;
    private int medianFpsCount;
    private bool medianReady;
    private int currentSpikes;
    private float spikesTimer;
    private bool spikesReady;

    /// <summary>The number of frames in the last whole second.</summary>
    public int avgFps { get; private set; }

    /// <summary>The number of frames in the worst second.</summary>
    public int lowFps { get; private set; } = int.MaxValue;

    /// <summary>The average number of frames per second over 30 seconds.</summary>
    public int medianFps { get; private set; }

    public int spikes { get; private set; }

    public bool isReady => medianReady && spikesReady;

    public void Count(float seconds)
    {
        sumFps++;
        sumTimer += seconds;
        spikesTimer += seconds;
        if (sumTimer >= 1) EndSecond();
        if (spikesTimer >= SecondsForSpikes) EndSpikes();
    }

    private void EndSecond()
    {
        if (medianFpsCount > 0 && sumFps * SpikeFactor < (float)medianFpsAcc / medianFpsCount) currentSpikes++;
        (avgFps, lowFps) = (sumFps, int.Min(lowFps, sumFps));
        medianFpsAcc += sumFps;
        sumFps = 0;
        sumTimer -= 1;
        if (++medianFpsCount < SecondsForMean) return;
        medianFps = medianFpsAcc / SecondsForMean;
        (medianFpsAcc, medianFpsCount, medianReady) = (0, 0, true);
    }

    private void EndSpikes()
    {
        (spikes, currentSpikes, spikesReady) = (currentSpikes, 0, true);
        spikesTimer -= SecondsForSpikes;
    }
}
