using KX;
using KX.Content;
using Stage.Windows;

namespace VL2.Gameplay.HUD;

/// <summary>Shows short texts over the map, in lines below each other.</summary>
public sealed partial class HintComponent : WindowComponent
{
    private const int ReadyLines = 5;
    private const float PositionDelta = 6, EndlessTime = 1_000_000;

    /// <summary>Seconds in which all lines fade out when they are in the way, or fade in again.</summary>
    private const float MakeWayTime = 0.15f;

    /// <summary>Seconds between two checks of what the lines cover. The checks are slow, because there can be hundreds of soldiers.</summary>
    private const float LookTime = 0.2f;

    private static int idCounter;

    private readonly List<Entry> entries = [];
    private readonly ObjectPool lines;
    private readonly PanelPlacement placement;
    private readonly HUDScreen hud;

    /// <summary>Whether the lines are hidden because they would cover a fight.</summary>
    private bool isInFight;
    private float lookedFor;

    internal HintComponent(HUDScreen hud)
    {
        this.hud = hud;
        placement = new(hud, this, largest: HUDScreen.MaxGrowth) { isBeingRead = () => alpha > 0 && entries.Exists(entry => entry.hasAppeared) };
        lines = new(this);
        lines.Preload(CreateEntry, ReadyLines);
    }

    /// <summary>Whether there is a line that disappears by itself.</summary>
    public bool hasTemporaryLine => entries.Exists(entry => entry.lifeTime < EndlessTime);

    protected override bool isLayoutIsland => true;

    /// <summary>Whether the lines must be hidden at the moment, for example because a player aims with a card.</summary>
    private bool isInTheWay
    {
        get
        {
            foreach (var playerInput in hud.playerInputs)
                if (playerInput.skills.aim != null) return true;
            return placement.isMisplaced || isInFight || WindowSystem.Current is HintsScreen || (entries.Count > 0 && placement.hidesAim);
        }
    }

    /// <summary>Whether the player is being shown what to do or where to look.</summary>
    private bool isAwaited => hud.hand?.tip != null || hud.gameplay.cameraFocus.lit.Count > 0;

    /// <summary>Adds a line, or changes the text of an existing one.</summary>
    /// <param name="time">Seconds for which a new line stays. It has no effect on an existing line.</param>
    /// <param name="id">The id of the line to change; 0 or less for a new line.</param>
    /// <param name="about">The player whose emblem stands in front of the text.</param>
    /// <param name="values">The values for the placeholders of the text.</param>
    /// <returns>The line's id; 0 if the line has already disappeared.</returns>
    public int AddText(LocalizationKey text, float time, int id = 0, Player? about = null, params object?[] values)
    {
        var entry = id <= 0 ? AddEntry(time) : GetEntryWithId(id);
        if (entry == null) return 0;
        entry.SetText(text, values, about);
        if (id <= 0) InvalidateLayout();
        return entry.id;
    }

    /// <summary>Adds a line that stays until it is removed, or changes the text of an existing one.</summary>
    /// <param name="dismiss">Called when the player presses the line; null to let presses through to the map.</param>
    public int AddPersistentText(LocalizationKey text, int id = 0, Player? about = null, Action? dismiss = null, params object?[] values)
    {
        id = AddText(text, EndlessTime, id, about, values);
        GetEntryWithId(id)?.dismiss = dismiss;
        return id;
    }

    /// <summary>Shows a line that disappears by itself. If the line is still visible, only its time is extended.</summary>
    /// <param name="id">The id returned by the previous call; 0 for the first call.</param>
    /// <returns>The line's id.</returns>
    public int Repeat(int id, LocalizationKey text, float time) => SetTimeLeft(id, time) ? id : AddText(text, time);

    /// <summary>Lets a line fade out now.</summary>
    /// <returns>Always 0, to reset the variable that holds the id.</returns>
    public int RemoveText(int id)
    {
        GetEntryWithId(id)?.BeginDestruction();
        return 0;
    }

    /// <summary>Lets a line end in this many seconds.</summary>
    /// <returns>Whether there is a line with this id.</returns>
    public bool SetTimeLeft(int id, float time)
    {
        var entry = GetEntryWithId(id);
        entry?.SetTimeLeft(time);
        return entry != null;
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        LookBelow(elapsed);
        alpha = float.Clamp(alpha + (isInTheWay ? -elapsed : elapsed) / MakeWayTime, 0, 1);
        var y = 0f;
        for (var i = 0; i < entries.Count;)
        {
            var entry = entries[i];
            if (entry.Step(y))
            {
                entries.RemoveAt(i);
                lines.Despawn(entry);
                continue;
            }
            y += entry.GetHeight() + PositionDelta;
            i++;
        }
        if (entries.Count == 0) placement.Leave();
        else if (placement.isMisplaced && alpha == 0) ArrangeParts();
    }

    private void LookBelow(float elapsed)
    {
        lookedFor += elapsed;
        if (lookedFor < LookTime) return;
        lookedFor = 0;
        isInFight = entries.Count > 0 && !isAwaited && placement.hidesFight;
        placement.Look();
    }

    protected override void ArrangeParts()
    {
        if (entries.Count > 0) placement.Keep(new(Measure));
        foreach (var entry in entries) entry.Arrange();
    }

    /// <returns>The size of all lines together on the screen.</returns>
    private Vector2 Measure(float width, float scale)
    {
        var lines = entries.ConvertAll(entry => scale * entry.Measure(new(width, size.y)));
        return new(lines.Max(line => line.x), lines.Sum(line => line.y + PositionDelta));
    }

    private Entry? GetEntryWithId(int id) => entries.Find(entry => entry.id == id);

    private Entry AddEntry(float time)
    {
        var entry = lines.Spawn(CreateEntry);
        entry.Begin(++idCounter, time, top: entries.Sum(other => other.GetHeight() + PositionDelta));
        entries.Add(entry);
        return entry;
    }

    private Entry CreateEntry() => new(this);
}
