using KX;
using Stage.Drawing;
using Stage.Scene;
using VL2.Database;
using VL2.Views.Ground;

namespace VL2.Campaign;

/// <summary>Shows the land of a campaign, and outlines the player's part of it.</summary>
public sealed class CampaignLandView : Camera
{
    private const float GrowthTime = 1.5f;

    /// <summary>The part of the land that is always visible. It extends further down than up, because the names are below their places.</summary>
    private static readonly Rect seen = new(-885 * CampaignLand.Scale, -465 * CampaignLand.Scale, 1770 * CampaignLand.Scale,
        865 * CampaignLand.Scale);

    private readonly CampaignMapInfo campaign;
    private readonly TerritoryOverlay territoryOverlay = new();
    private readonly CampaignAttackArrows arrows = new();
    private readonly PassingClouds passing;
    private readonly Clouds clouds;
    private TerritoryGrowth? growth;

    /// <summary>Called when the area has grown; null if none is growing.</summary>
    private Action? ended;

    public CampaignLandView(Pictures pictures, CampaignMapInfo campaign)
    {
        this.campaign = campaign;
        world.sortsByDepth = false;
        var land = CampaignLand.Get(campaign);
        world.Add(new LandImage(pictures, land));
        world.Add(territoryOverlay);
        world.Add(LandImage.CreateThings(pictures, land.landmarks));
        passing = world.Add(new PassingClouds(pictures));
        clouds = world.Add(new Clouds(pictures));
        world.Add(arrows);
    }

    /// <summary>The ends of the arrows that point at a map, on the screen.</summary>
    public IEnumerable<(Vector2 tail, Vector2 tip)> shownArrows
        => arrows.placed.Select(arrow => (WorldToScreen(arrow.tail), WorldToScreen(arrow.tip)));

    /// <summary>Paints the land ahead of time, since that takes long. Thread-safe.</summary>
    public static void Prepare(Pictures pictures, CampaignMapInfo campaign, float width)
    {
        var land = CampaignLand.Get(campaign);
        pictures.Prepare(new CampaignGround(land), CampaignLand.area.size, width / seen.width);
        foreach (var thing in (MapScenery.Thing[])[.. land.plants, .. land.landmarks]) pictures.Get(thing.picture);
    }

    public void SetOwnAreas(Func<int, bool> isOwn) => territoryOverlay.SetArea(LandAreas.Find(campaign, isOwn));

    /// <summary>Plays the animation that adds the area of a newly won map to the player's area.</summary>
    public void Grow(int index, Func<int, bool> isOwn, Action onEnd)
    {
        growth?.Dispose();
        var position = CampaignLand.GetPosition(campaign, index);
        var land = campaign.territories.diagram.generatedCells.Values.First(cell => cell.color == index);
        var reach = land.region.Max(corner => (corner * CampaignLand.Scale - position).magnitude);
        growth = new(LandAreas.Find(campaign, isOwn), LandAreas.Find(campaign, other => other == index || isOwn(other)), position, reach);
        ended = onEnd;
        Tweener.addTween(this, GrowthTime, 0, 1).ease(Ease.InOutSine)
            .onUpdate(progress => territoryOverlay.SetArea(growth!.GetArea(progress))).onComplete(FinishGrowth);
    }

    /// <summary>Completes the animation of a newly won area immediately, if it is running.</summary>
    public void FinishGrowth()
    {
        if (ended is not { } onEnd) return;
        ended = null;
        Tweener.removeTweens(this);
        territoryOverlay.SetArea(growth!.GetArea(1));
        onEnd();
    }

    public void Blow(float wind) => passing.Blow(wind);

    /// <summary>Removes the haze around a map. If the index is -1, the haze has no gap.</summary>
    public void Light(int index) => territoryOverlay.SetLight(index < 0 ? null : CampaignLand.GetPosition(campaign, index));

    /// <inheritdoc cref="CampaignAttackArrows.Point"/>
    public void Point(int index, Func<int, bool> isOwn, bool withEnemies = false) => arrows.Point(campaign, index, isOwn, withEnemies);

    /// <param name="buttons">The areas on the screen that the buttons of all places cover. No arrow is drawn there.</param>
    public void KeepFree(IEnumerable<Rect> buttons) => arrows.places = [.. buttons.Select(button =>
    {
        var corner = ScreenToWorld(new(button.x, button.yMax));
        return new Rect(corner.x, corner.y, button.width / zoom, button.height / zoom);
    })];

    /// <param name="free">The part of the view that isn't covered by other components.</param>
    public void Fit(Vector2 size, Rect free)
    {
        this.size = size;
        var zoom = MathF.Min(free.width / seen.width, free.height / seen.height);
        orthographicSize = size.y / zoom / 2;
        center = seen.center + new Vector2(size.x / 2 - free.center.x, free.center.y - size.y / 2) / zoom;
        clouds.Cover(view);
    }

    /// <summary>Fills the background with mist, in front of which the clouds beyond the land are drawn.</summary>
    protected override void Draw(Painter painter) => painter.Fill(rect, LandImage.mist);

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        growth?.Dispose();
    }
}
