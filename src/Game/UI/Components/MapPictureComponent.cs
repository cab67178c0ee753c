using KX;
using KX.Content;
using KX.Engine;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Mods;
using VL2.Views.Ground;

namespace VL2.UI.Components;

/// <summary>A framed map. If a map made by a player can't be rendered, a torn sheet is shown instead.</summary>
public sealed class MapPictureComponent : FramedViewComponent
{
    /// <summary>The minimum aspect ratio, because maps aren't high enough for a narrower picture.</summary>
    private const float MinAspect = 1.3f;

    /// <summary>The maximum height that a map for many players leaves free at its lower edge. Otherwise the map would become too small.</summary>
    private const float MaxCoveredHeight = 80;

    private const float WaitingSize = 48;

    /// <summary>The picture that replaces a map that can't be rendered.</summary>
    public static readonly PictureId torn = "sign/torn-map";

    private readonly WaitingComponent waiting = new() { active = false };
    private readonly ImageComponent sheet = new() { active = false };
    private Pictures? pictures;
    private MapHeader? map;
    private ModType rules;
    private BattleStartParameters look;
    private Func<PlayerInfo, PlayerColorPalette?>? findColors;
    private Task trial = Task.CompletedTask;

    /// <summary>For a map for many players: the size of its picture, and the task that paints its land on another thread.</summary>
    private (Vector2 size, Task? task) painting;

    public MapPictureComponent()
    {
        Add(sheet);
        waiting.box.minimum = default;
        Add(waiting.Size(WaitingSize, WaitingSize).Align(Align.Center));
    }

    /// <summary>Raised when the map can't be rendered.</summary>
    public event Action? Failed;

    /// <summary>The height of a panel over the lower edge. Buildings are placed above it.</summary>
    public float covered
    {
        get => cover == null ? field : MathF.Max(0, position.y + size.y - cover.position.y);
        init;
    }

    /// <summary>A panel that covers the lower edge. It must have the same parent as this component.</summary>
    public WindowObject? cover { get; init; }

    public override string? description => map == null ? null : "map";

    protected override bool isReady => map != null && trial.IsCompletedSuccessfully && isPainted;

    private bool isPainted
    {
        get
        {
            if (!map!.isForMany || !Frame.IsRealTime) return true;
            if (size == Vector2.zero) return false;
            if (painting.task == null || painting.size != size) painting = (size, Paint(pictures!, map, look, size));
            return painting.task!.IsCompleted;
        }
    }

    /// <summary>The height that the map leaves free at its lower edge.</summary>
    private float mostCovered => map!.isForMany ? MathF.Min(covered, MaxCoveredHeight) : covered;

    /// <summary>Shows a picture instead of a map.</summary>
    public void SetSheet(PictureId picture)
    {
        map = null;
        trial = Task.CompletedTask;
        sheet.picture = picture;
        sheet.active = true;
        waiting.active = false;
        Redraw(atOnce: false);
    }

    public void SetMap(Pictures pictures, MapHeader map) => SetMap(pictures, map, map.defaultMode);

    /// <param name="atOnce">Whether to render immediately. That is suitable for the only view of a screen.</param>
    /// <param name="findColors">Returns the colours of a side; null for the colours that the player sees now.</param>
    public void SetMap(Pictures pictures, MapHeader map, ModType rules, BattleStartParameters? look = null, bool atOnce = false,
        Func<PlayerInfo, PlayerColorPalette?>? findColors = null)
    {
        var isSame = this.map == map;
        this.pictures = pictures;
        this.map = map;
        this.rules = rules;
        this.look = look ?? new(map);
        this.findColors = findColors;
        trial = LandPaintingCheck.Of(pictures, map);
        painting = default;
        waiting.active = !trial.IsCompleted;
        sheet.active = false;
        Redraw(atOnce && isReady, keepsImage: isSame);
    }

    public override void Arrange(Rect bounds)
        => base.Arrange(new(bounds.x, bounds.y, bounds.width, MathF.Min(bounds.height, bounds.width / MinAspect)));

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (map == null || !trial.IsCompleted) return;
        waiting.active = !isPainted && isBlank;
        if (trial.Exception is { } fault) OnFailed(fault.GetBaseException());
    }

    protected override Camera CreateView(Vector2 size)
    {
        try
        {
            return ShowMap(size);
        }
        catch (Exception exception) when (map!.pack != null) // a map made by a player can contain errors
        {
            OnFailed(exception);
            return new();
        }
    }

    private void OnFailed(Exception exception)
    {
        Log.Warning($"The landscape of {map!.name} can't be drawn: {exception.Message}");
        SetSheet(torn);
        Failed?.Invoke();
    }

    private Task Paint(Pictures pictures, MapHeader map, BattleStartParameters look, Vector2 size)
    {
        var below = mostCovered;
        return LandPainter.Order(() =>
        {
            var data = map.mapData!()!.ApplySeasonAndLight(map, look);
            GroundView.Prepare(pictures, map, data, new MapFraming(map, data, isWhole: true).FindZoom(size, below));
        });
    }

    private MapPicture ShowMap(Vector2 size)
    {
        var view = new MapPicture(pictures!, map!, rules, look, findColors: findColors) { covered = mostCovered };
        view.Fit(size);
        if (!map!.isForMany) return view;
        view.relativeZoom = MathF.Max(1, view.view.width / view.ground.land.width); // zooms in if the view would be wider than the land
        view.Fit(size);
        return view;
    }
}
