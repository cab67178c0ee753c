using KX.Content;
using VL2.Database.AI;
using VL2.Database.Map.TutorialActions;
using VL2.Managers;

namespace VL2.Database.Map;

// The small parts of a map. Larger ones, such as its buildings and routes, have files of their own.

/// <summary>The music of a map, and the sounds about winning and losing.</summary>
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

/// <summary>Openings for the computer players of a map, and the map's script.</summary>
public sealed class MapBotModule : MapModuleBase
{
    public OpeningBook openings = new();
    public TriggerInfo? triggerInfo;
}

/// <summary>The heroes and difficulties that players can choose for the map in the campaign, and the duration of timed matches in seconds.</summary>
public sealed class MapCampaignModule : MapModuleBase
{
    public AIComplexitySupport availableComplexity = AIComplexitySupport.All;
    public HeroInfo[]? allHeroes;
    public HeroInfo[]? availableHeroes;
    public float easyModeCooldown = 300;
    public float normalModeCooldown = 240;
    public float hardModeCooldown = 180;
    public float expertModeCooldown = 90;

    public float GetTimeModCooldown(AIComplexity complexity) => complexity switch
    {
        AIComplexity.Normal => normalModeCooldown,
        AIComplexity.Hard => hardModeCooldown,
        AIComplexity.Expert => expertModeCooldown,
        _ => easyModeCooldown,
    };
}

/// <summary>The lesson of a map. The first chapter begins with the match, the others when a step starts them.</summary>
public sealed class MapTutorialModule : MapModuleBase
{
    public Chapter[] tutorialChapters = [];

    /// <summary>Chapters that run once, before players see the match. Their steps can't wait for anything.</summary>
    public Chapter[] beforeBattleChapters = [];

    public IEnumerable<T> FindSteps<T>() where T : TutorialAction
        => beforeBattleChapters.Concat(tutorialChapters).SelectMany(chapter => chapter.steps).OfType<T>();

    /// <summary>Steps that run one after the other. Several chapters can run at the same time.</summary>
    public sealed class Chapter
    {
        public string name = "";
        public TutorialAction[] steps = [];
    }
}
