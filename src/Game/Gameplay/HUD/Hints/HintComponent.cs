using KX;
using KX.Content;
using Stage.Windows;

namespace VL2.Gameplay.HUD;

/// <summary>
/// Short texts below each other. Each goes by itself after its time, and those below it close up. Time is that of the player: it
/// passes whatever the pace of the match.
/// </summary>
public sealed partial class HintComponent : WindowComponent
{
    private const int ReadyLines = 5;
    private const float PositionDelta = 6, ShiftSpeed = 240, EndlessTime = 1_000_000;

    /// <summary>Seconds in which all lines make way for somebody who aims, or come back.</summary>
    private const float MakeWayTime = 0.15f;

    private static int idCounter;

    private readonly List<Entry> entries = [];
    private readonly ObjectPool lines;
    private readonly ClearPlace clear;
    private readonly HUDScreen hud;

    /// <summary>Where the lines stand, and how wide they may become there.</summary>
    private (Rect place, float width) room = (default, ClearPlace.MostWidth);

    internal HintComponent(HUDScreen hud)
    {
        (this.hud, clear, lines) = (hud, new(hud, this), new(this));
        lines.Preload(CreateEntry, ReadyLines);
    }

    /// <summary>There is a line that goes by itself.</summary>
    public bool isTelling => entries.Exists(entry => entry.lifeTime < EndlessTime);

    protected override bool isLayoutIsland => true;

    /// <summary>Who aims has to see the land, and reads nothing else meanwhile.</summary>
    private bool isInTheWay
    {
        get
        {
            foreach (var person in hud.people)
                if (person.skills.aim != null) return true;
            return false;
        }
    }

    /// <summary>Adds a line, or writes something else into one that is there.</summary>
    /// <param name="time">In seconds. It doesn't change for a line that is there.</param>
    /// <param name="id">Of the line to write into; 0 or less for a new one.</param>
    /// <param name="about">Whose emblem stands before the text.</param>
    /// <param name="values">What is filled into it.</param>
    /// <returns>The line's id, or 0 when it has gone already.</returns>
    public int AddText(LocalizationKey text, float time, int id = 0, Player? about = null, params object?[] values)
    {
        var entry = id <= 0 ? AddEntry(time) : GetEntryWithId(id);
        if (entry == null) return 0;
        entry.SetText(text, values, about);
        if (id <= 0) InvalidateLayout();
        return entry.id;
    }

    /// <summary>For a line that stays until it is removed.</summary>
    /// <param name="putAway">What a press on it does; none for a line that lets presses through to the land.</param>
    public int AddPersistentText(LocalizationKey text, int id = 0, Player? about = null, Action? putAway = null, params object?[] values)
    {
        id = AddText(text, EndlessTime, id, about, values);
        GetEntryWithId(id)?.putAway = putAway;
        return id;
    }

    /// <summary>Lets a line fade out now.</summary>
    /// <returns>Always 0, for whoever keeps the id: there is no line any more.</returns>
    public int RemoveText(int id)
    {
        GetEntryWithId(id)?.BeginDestruction();
        return 0;
    }

    /// <returns>Whether there is such a line. It will end in so many seconds.</returns>
    public bool SetTimeLeft(int id, float time)
    {
        var entry = GetEntryWithId(id);
        entry?.SetTimeLeft(time);
        return entry != null;
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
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
        if (entries.Count > 0 && clear.isLost) ArrangeParts();
    }

    protected override void ArrangeParts()
    {
        if (entries.Count > 0) room = clear.Find(Measure);
        foreach (var entry in entries) entry.Arrange();
    }

    private Vector2 Measure(float width)
    {
        var lines = entries.ConvertAll(entry => entry.Measure(new(width, size.y)));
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
