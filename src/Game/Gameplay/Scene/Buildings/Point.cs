using Stage.Scene;
using VL2.Database.Map.TutorialActions;
using VL2.Gameplay.HUD;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Input;

namespace VL2.Gameplay.Scene;

/// <summary>A building on the land, with its HUD and marks.</summary>
public sealed class Point : Node
{
    /// <summary>Seconds for which the allies' buildings and the goals are marked at the start of a match.</summary>
    private const float IntroductionTime = 3;

    /// <summary>Seconds after a capture for which the mark of a goal is hidden, so that it doesn't cover the confetti.</summary>
    private const float JoyTime = 2;

    private readonly GameplayComponent root;
    private readonly RoofMark? startMark;
    private readonly RoofMark allyMark;
    private readonly RoofMark? goalMark;
    private bool wasFound;

    public Point(GameplayComponent root, PointInfo info)
    {
        (this.root, this.info) = (root, info);
        (position, depth) = (info.position, info.position.y);
        visual = Add(new PointVisualComponent(root, info));
        if (info.owner.isLocalNotBot && !root.isWatched && !root.battle.setup.mapHeader.doNotShowStartArrow)
            startMark = root.layers.signs.Add(new RoofMark(root, this, "sign/start") { isShown = true });
        allyMark = root.layers.signs.Add(new RoofMark(root, this, "sign/ally"));
        if (isGoal) goalMark = root.layers.signs.Add(new RoofMark(root, this, "sign/goal") { isShown = true });
        hud = root.layers.signs.Add(new GameplayHUDComponent(root, this));
        tips = root.layers.signs.Add(new TipsComponent(root, this));
    }

    public PointInfo info { get; }

    /// <summary>Whether the building is a goal of the match.</summary>
    public bool isGoal => info.modeType != PointInfo.Type.None || info.endsMatchOnCapture;

    public PointVisualComponent visual { get; }

    public GameplayHUDComponent hud { get; }

    internal TipsComponent tips { get; }

    /// <summary>Whether a local player is about to send units to this building.</summary>
    private bool isTarget => root.playerInputs.Any(playerInput => playerInput.gesture is OrderGesture order && order.target == info);

    /// <summary>
    /// Whether the start mark isn't needed any more, because the building isn't a house and the player has selected another building.
    /// </summary>
    private bool isNeedless
        => info.type != PointInfo.Type.House && root.points.Any(point => point.visual.isSelected && point.info.owner == info.owner);

    protected override void Update(float elapsed)
    {
        // An alarm draws attention to the building as well, so the start mark isn't needed any more. The mark would also distract a player to whom a
        // tutorial shows how to cast a card.
        wasFound = wasFound || visual.isSelected || isNeedless || hud.isAlarmed || !info.owner.isLocalNotBot
            || root.battle.tutorials.finger?.task == FingerTask.Cast;
        var isIntroduction = root.battle.time.GetBattleTime() < IntroductionTime;
        var speaks = EmotionDetector.Find(info.owner) != null; // the emotion appears over one of the player's buildings, and marks would cover it
        startMark?.isShown = !wasFound && !speaks;
        allyMark.isShown = root.IsAlly(info.owner) && (isIntroduction || isTarget) && !speaks;
        goalMark?.isShown = !hud.isAlarmed && !info.capture.IsRecent(JoyTime) && (isIntroduction || info.endsMatchOnCapture);
        goalMark?.makesWay = startMark is { isShown: true } || allyMark.isShown;
    }
}
