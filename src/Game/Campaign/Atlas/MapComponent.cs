using System.Collections;
using KX;
using Stage.Drawing;
using Stage.Input;
using Stage.Sounds;
using Stage.Windows;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Managers;
using VL2.Views;

namespace VL2.Campaign;

/// <summary>The buttons for the maps, skirmishes and treasure on a campaign's land. New victories are shown with an animation.</summary>
internal sealed class MapComponent(Pictures pictures, CampaignLandView view) : WindowComponent
{
    /// <summary>Seconds between two hops of the next map's button, which draw attention to it.</summary>
    private const float CallApart = 7;

    /// <summary>Seconds between the hops of two places when the whole land is in motion.</summary>
    private const float HopApart = 0.1f;

    private readonly Breeze breeze = new();
    private CampaignMapInfo campaign = null!;
    private CampaignPointButtonComponent[] points = [];
    private SkirmishButtonComponent[] skirmishes = [];
    private TreasureButtonComponent? treasure;

    /// <summary>The button that is under the pointer, or selected by keyboard or gamepad.</summary>
    private CampaignPointButtonComponent? focused;
    private float untilCall = CallApart;

    /// <summary>Raised when other news can be shown after a new victory.</summary>
    public event Action? VictoryShown;

    /// <summary>Raised when the player presses an open map.</summary>
    public event Action<int>? Selected;

    /// <summary>Raised when the player presses a skirmish.</summary>
    public event Action<CampaignSkirmish>? SkirmishSelected;

    /// <summary>The button of the next map; null if there is none.</summary>
    public WindowObject? next => NextMap.Find(campaign) is { } map ? points[map.index] : null;

    /// <summary>
    /// The button with which keyboard and gamepad begin if the player has left the order of the maps: the last played map, or one beside it. Null if
    /// nothing is left to win there, or if the way goes on with the <see cref="next"/> map.
    /// </summary>
    public WindowObject? detour
    {
        get
        {
            var last = campaign.FindIndex(CampaignManager.lastMap);
            var order = NextMap.GetOrder(campaign);
            if (NextMap.Find(campaign) is not { } next || Array.IndexOf(order, last) <= Array.IndexOf(order, next.index)) return null;
            int[] near = [last, .. campaign.territories.GetNeighbours(last)];
            var start = near.Select(index => points[index]).FirstOrDefault(point => point.isActive);
            return start?.index == next.index ? null : start;
        }
    }

    /// <summary>Whether the animation of a newly won area is playing.</summary>
    public bool isGrowing { get; private set; }

    private IEnumerable<PlaceButtonComponent> places => treasure == null ? [] : [.. skirmishes, treasure, .. points];

    public void SetInfo(CampaignMapInfo campaign)
    {
        this.campaign = campaign;
        foreach (var place in places.ToArray()) RemovePart(place);
        skirmishes = Array.ConvertAll(campaign.skirmishes, place => AddPart(new SkirmishButtonComponent(place)));
        treasure = AddPart(new TreasureButtonComponent(campaign));
        points = [.. campaign.maps.Select((map, index) => AddPart(new CampaignPointButtonComponent(pictures, index, map.mapInfo!)))];
        foreach (var skirmish in skirmishes)
            skirmish.SetCallback(() => SkirmishSelected?.Invoke(CampaignManager.GetSkirmish(campaign, skirmish.place)));
        foreach (var point in points) point.SetCallback(() => Select(point));
        view.SetOwnAreas(IsSeen);
        Refresh();
    }

    /// <summary>Shows the next victory that the player hasn't seen on the land yet.</summary>
    public void ShowNewVictory()
    {
        if (isGrowing) return;
        ShowSkirmishes(); // replaces beaten opponents
        var news = Array.Find(points, point => GetVictory(point.index) > SeenVictories.Get(campaign, point.index));
        if (news != null) Show(news);
    }

    public override bool takesPointer => isGrowing;

    /// <summary>Shows new land at once after a press beside all places.</summary>
    public override bool OnPointerDown(PointerEvent press)
    {
        if (WindowInput.isPressIntended) view.FinishGrowth();
        return false;
    }

    /// <summary>Requests no space, and takes what the other components leave.</summary>
    public override Vector2 Measure(Vector2 available) => Vector2.zero;

    protected override void ArrangeParts()
    {
        var free = placeOnStage.Inset(-Theme.screenMargin);
        view.Fit(window!.size, free with { height = free.height - Theme.screenMargin }); // the main button is below
        foreach (var point in points) Arrange(point, CampaignLand.GetPosition(campaign, point.index));
        foreach (var skirmish in skirmishes) Arrange(skirmish, skirmish.place.position * CampaignLand.Scale);
        if (treasure != null) Arrange(treasure, campaign.treasure * CampaignLand.Scale);
        view.KeepFree(places.Where(place => place.active).Select(place => place.placeOnStage));
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (window?.activeState != ActiveState.Active) return;
        if (breeze.Advance(elapsed) is > 0 and var wind) Blow(wind);
        if (Utilities.Set(ref focused, Array.Find(points, point => point.isFocused))) ShowFocused();
        if (LastInputDevice.isIdle) return;
        untilCall -= elapsed;
        if (untilCall > 0) return;
        untilCall = CallApart;
        next?.motion.Hop();
    }

    private void Arrange(PlaceButtonComponent button, Vector2 position) => button.ArrangeAround(ToLocal(view.WorldToScreen(position)), view.zoom);

    private void Blow(float wind)
    {
        view.Blow(wind);
        foreach (var point in points) point.Blow(wind);
    }

    private AIComplexity GetVictory(int index) => CampaignManager.GetMaxCompletedComplexity(campaign, index);

    private bool IsSeen(int index) => SeenVictories.Get(campaign, index) != AIComplexity.Any;

    private void Refresh()
    {
        var isOpen = new CampaignRewards(campaign).isOpen;
        var next = NextMap.Find(campaign)?.index ?? -1;
        foreach (var point in points)
        {
            var canBePlayed = campaign.territories.IsOpened(point.index, IsSeen);
            var wasThere = point.active;
            point.SetInfo(!IsSeen(point.index) && canBePlayed, SeenVictories.Get(campaign, point.index), point.index == next);
            point.active = isOpen && (canBePlayed || !campaign.maps[point.index].isHidden);
            if (point.active && !wasThere) point.motion.Appear();
        }
        ShowSkirmishes();
        view.Light(next);
        InvalidateLayout();
        ShowArrows();
    }

    private void ShowSkirmishes()
    {
        foreach (var button in skirmishes)
        {
            var skirmish = CampaignManager.GetSkirmish(campaign, button.place);
            button.SetInfo(skirmish, IsSeen(skirmish.index));
        }
    }

    private void ShowFocused()
    {
        foreach (var point in points) point.ShowTime(point == focused);
        if (!isGrowing) ShowArrows();
    }

    /// <summary>Shows arrows that point at the map of <see cref="focused"/> if it is open and not won yet, and otherwise at the next map.</summary>
    private void ShowArrows()
    {
        if (focused is { isActive: true }) view.Point(focused.index, IsSeen, withEnemies: true);
        else view.Point(NextMap.Find(campaign)?.index ?? -1, IsSeen, withEnemies: LastInputDevice.current == InputDevice.Touch); // touch can't hover
    }

    /// <summary>Shows a new victory. The first victory on a map also adds its area to the player's, with an animation.</summary>
    private void Show(CampaignPointButtonComponent won)
    {
        var (before, victory) = (SeenVictories.Get(campaign, won.index), GetVictory(won.index));
        var isNewLand = before == AIComplexity.Any;
        isGrowing = isNewLand;
        view.Point(-1, IsSeen);
        view.Light(-1);
        if (isNewLand) view.Grow(won.index, IsSeen, () => Celebrate(won));
        SeenVictories.Set(campaign, won.index, victory);
        won.Celebrate(before, victory);
        InvalidateLayout();
        Sound.Play("reveal/land");
        if (!isNewLand) EndVictory();
    }

    private void Celebrate(CampaignPointButtonComponent won)
    {
        Confetti.Throw(this, won.position + won.size / 2 * won.scale.x);
        Sound.Play("reveal/burst");
        EndVictory();
        if (DatabaseManager.GetFilteredFirst<FirstStartInfo>()?.missionIdToAnimateMap == campaign.maps[won.index].mapInfo!.mapId)
            Coroutines.Run(AnimateMap(), this);
    }

    /// <summary>Lets all places of the land hop, one after the other from left to right, and then the next map again.</summary>
    private IEnumerator AnimateMap()
    {
        foreach (var place in places.Where(place => place.active).OrderBy(place => place.position.x))
        {
            place.motion.Hop();
            yield return new WaitSeconds(HopApart);
        }
        next?.motion.Hop();
    }

    private void EndVictory()
    {
        isGrowing = false;
        Refresh();
        next?.motion.Hop();
        VictoryShown?.Invoke();
    }

    private void Select(CampaignPointButtonComponent point)
    {
        if (CampaignManager.IsOpened(campaign, point.index)) Selected?.Invoke(point.index); // open maps can be selected even during an animation
        else if (NextMap.FindNextToward(campaign, point.index) is { } way)
        {
            Tips.Explain(point, "Campaign|Closed", way.map.GetTitle());
            points[way.index].motion.Hop();
        }
    }
}
