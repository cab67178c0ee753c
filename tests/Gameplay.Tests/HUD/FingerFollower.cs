using System.Text.RegularExpressions;
using Game.Tests;
using KX;
using Playthrough;
using Stage.Testing;
using Stage.Windows;
using VL2.Database.Map.TutorialActions;
using VL2.Gameplay;
using VL2.Gameplay.HUD;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Matches;

namespace Gameplay.Tests.HUD;

/// <summary>Simulates a player who has never seen such a game, does only what the finger shows, and needs a moment for everything.</summary>
internal sealed partial class FingerFollower
{
    /// <param name="scene">A scene with a lesson in the gallery.</param>
    public FingerFollower(string scene, bool hasGamepad = false)
    {
        foreach (var task in Enum.GetValues<FingerTask>()) CompletedBeginnerTasks.Set(task, isKnown: false);
        VL2.Gallery.Scene.Find(scene)!.Open(driver.stage, GameContent.Load());
        gameplay = WindowSystem.Find<GameplayScreen>()!.gameplay;
        driver.Settle();
        playerControls = hasGamepad ? new PadControls(this) : new MouseControls(this);
    }

    public Driver driver { get; } = new();
    public GameplayComponent gameplay { get; }
    public Battle battle => gameplay.battle;
    public Player me => gameplay.actor!;

    /// <summary>The sentences that the beginner has read so far.</summary>
    public List<string> sentences { get; } = [];

    /// <summary>The time of the match in seconds.</summary>
    public float time => battle.time.GetBattleTime();

    /// <summary>Seconds that the beginner needs before each command.</summary>
    public float hesitation { get; set; } = 2.5f;

    public float? firstArmy { get; private set; }

    private readonly PlayerControls playerControls;

    /// <summary>Follows the finger until the match is over.</summary>
    public void Play(float atMost)
    {
        while (!battle.isOver && time < atMost) FollowFinger();
    }

    /// <summary>Watches the finger, and repeats its move.</summary>
    public void FollowFinger()
    {
        Watch(hesitation);
        while (battle.tutorials.isRunning && !battle.isOver && !ShownMove().IsMatch(driver.Dump()) && !IsAsked()) Watch(0.5f);
        if (IsAsked())
        {
            Answer();
            return;
        }
        var words = ShownMove().Match(driver.Dump()).Groups;
        var point = int.TryParse(words[2].Value, out var index) ? index : -1;
        switch (words[1].Value)
        {
            case "sends":
                Send(point, int.Parse(words[3].Value));
                break;
            case "upgrades":
                playerControls.Upgrade(point);
                break;
            case "opens":
                playerControls.OpenMenu(point);
                break;
            case "chooses" when words[2].Value == "half":
                playerControls.ChooseHalf();
                break;
            case "chooses":
                playerControls.Build(Enum.Parse<PointInfo.Type>(words[2].Value));
                break;
            case "draws":
                playerControls.Gather();
                break;
            case "casts":
                playerControls.Cast(() => SkillTargets.FindPlace(me));
                break;
        }
        if (battle.units.groups.GetEnumerator().MoveNext()) firstArmy ??= time;
    }

    public void Send(int from, int to)
    {
        playerControls.Send(from, to);
        Watch(0.1f);
    }

    public void Watch(float seconds)
    {
        for (; seconds > 0; seconds -= 0.5f)
        {
            driver.Run(MathF.Min(seconds, 0.5f));
            foreach (var said in WindowSystem.root.FindAllInChildren<SpeechComponent>()
                         .Where(speech => speech.isVisible).Select(speech => speech.sentence))
                if (said.Length > 0 && !sentences.Contains(said)) sentences.Add(said);
        }
    }

    public Vector2 PlaceOf(int point) => gameplay.camera.WorldToScreen(battle.gameplay.points[point].position + new Vector2(0, 30));

    /// <summary>Whether the match is paused by an explanation, or the lesson waits until a card's description was read.</summary>
    private bool IsAsked() => WindowSystem.IsOpen<HintsScreen>() || battle.tutorials.IsStepRunning<SkillTipWait>();

    private void Answer()
    {
        if (WindowSystem.IsOpen<HintsScreen>()) playerControls.GoOn();
        else playerControls.ReadCard();
        Watch(0.5f);
    }

    [GeneratedRegex(@"finger (\w+) (\w+)(?: to (\d+))?")]
    private static partial Regex ShownMove();
}
