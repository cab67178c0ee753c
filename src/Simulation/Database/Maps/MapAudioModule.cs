using KX.Content;

namespace VL2.Database.Map;

/// <summary>The music of a map and the sounds of its end.</summary>
public sealed class MapAudioModule : MapModuleBase
{
    public SoundId mainMusicEvent = "music/meadow";
    public SoundId battleWin = "music/victory";
    public SoundId battleLose = "music/defeat";
    public SoundId battleDraw = "music/draw";
    public SoundId kingOfTheHill100Points = "match/near-victory";

    public SoundId GetWinSound() => battleWin;

    public SoundId GetLoseSound() => battleLose;

    public SoundId GetDrawSound() => battleDraw;
}
