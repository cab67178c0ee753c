using KX;
using Stage.Drawing;
using Stage.Input;
using Stage.Windows;
using Stage.Windows.Layout;
using Stage.Windows.Surfaces;
using VL2.Database;
using VL2.Gameplay.Scene;
using VL2.Gameplay.Summary;
using VL2.Managers;
using VL2.Profiles;
using VL2.UI.Components;
using VL2.Views;

namespace VL2.Campaign;

/// <summary>
/// The button of a map on a campaign's land. It shows a house if the map is won, and the battlefield if it is the next map. Other maps have a sword
/// if they are open, and otherwise a lock.
/// </summary>
internal sealed class CampaignPointButtonComponent : PlaceButtonComponent
{
    private const float Width = 170, FaceSize = 66, IconSize = 44, SignSize = 30, LockSize = 26, HouseSize = 92, Frame = 7, WarmUp = 4;

    private static readonly Vector2 pictureSize = new(132, 92);
    private static readonly ButtonSurface next = new(Theme.accent, Theme.buttonRadius, false), open = new(Theme.quiet, Theme.buttonRadius, false);

    private readonly Pictures pictures;
    private readonly MapHeader map;
    private readonly MapPictureComponent picture = new() { active = false };
    private readonly StarsComponent medals = new();
    private readonly WindblownParticles smoke = new(BuildingEffects.smoke with { rate = 1.6f, loop = true, maximum = 16 });

    /// <summary>The player's colour in the battle on this map.</summary>
    private readonly Color owner;

    /// <summary>The map's win mode; null for ordinary conquest.</summary>
    private readonly WinModeInfo? winMode;
    private AIComplexity victory;
    private Picture? house;

    /// <summary>The upper end of the house's chimney, in the units of the picture.</summary>
    private Vector2 chimney;

    public CampaignPointButtonComponent(Pictures pictures, int index, MapHeader map) : base(Width)
    {
        (this.pictures, this.index, this.map) = (pictures, index, map);
        var player = map.GetFirstLocalNonBotPlayer()!;
        owner = SideColors.GetPlayerPalette(player, own: player)!.flagColor;
        winMode = WinModeInfo.Find(map.defaultMode, map) is { isExpected: false } special ? special : null;
        SetText(map.GetTitle());
        Insert(0, picture.Size(pictureSize.x, pictureSize.y).Align(Align.Center).Margin((0, Frame)));
        Add(medals.Align(Align.Center));
    }

    /// <summary>The map's index in the campaign.</summary>
    public int index { get; }

    /// <summary>Whether the map is open, but not won yet.</summary>
    public bool isActive { get; private set; }

    public bool isComplete { get; private set; }

    /// <summary>Whether the button is under the pointer, or selected by keyboard or gamepad.</summary>
    public bool isFocused => isPointedAt || (LastInputDevice.isSelecting && WindowInput.Selected == this);

    protected override Vector2 faceSize => picture.active ? pictureSize + new Vector2(2, 2) * Frame : new(FaceSize, FaceSize);

    /// <param name="isNext">Whether this is the next map of the campaign.</param>
    public void SetInfo(bool isActive, AIComplexity victory, bool isNext = false)
    {
        if (isNext && !picture.active) picture.SetMap(pictures, map, map.defaultMode, atOnce: true); // otherwise its frame would be empty at first
        picture.active = isNext;
        this.isActive = isActive;
        isComplete = victory != AIComplexity.Any;
        var (sign, size) = isComplete ? ($"building/valefolk/house-{(int)victory}", HouseSize)
            : isActive ? ("icon/sword", IconSize) : ("icon/lock", LockSize);
        SetIcon(sign);
        icon.ownerColor = owner;
        icon.active = !isNext;
        icon.Size(size, size).Margin((0, (FaceSize - size) / 2));
        label.active = isActive || isComplete;
        medals.active = isComplete;
        if (victory == this.victory) return; // otherwise a refresh during the animation would show all new medals at once
        this.victory = victory;
        medals.SetVictory(victory);
        if (isComplete) Heat(pictures.Get(icon.picture));
    }

    /// <summary>
    /// Plays the animation for the first victory on a map, or for a victory over stronger opponents. The house appears first, and then its medals.
    /// </summary>
    public void Celebrate(AIComplexity before, AIComplexity victory)
    {
        SetInfo(false, victory);
        icon.motion.Appear();
        medals.AnimateNew(before, victory);
    }

    /// <summary>Shows the player's best time beside the medals, or hides it.</summary>
    public void ShowTime(bool isShown) => medals.SetTime(isShown ? SocialUtils.player.binData.campaign.GetBestTime(map.mapId) : 0);

    /// <summary>Lets smoke rise from the house's chimney.</summary>
    public void Blow(float wind)
    {
        if (isComplete) smoke.Blow(wind);
    }

    protected override void Draw(Painter painter)
    {
        base.Draw(painter);
        if (picture.active) painter.Draw(next, face, Color.white);
        else if (isActive) painter.Draw(open, face, Color.white);
    }

    protected override void DrawOver(Painter painter)
    {
        base.DrawOver(painter);
        if (winMode != null && (isActive || isComplete))
        {
            var corner = new Rect(face.xMax - SignSize, face.yMin, SignSize, SignSize);
            painter.Draw(pictures.Get(winMode.GetIconResource(Database.IconSize.Small)), corner, Color.white, Color.white);
        }
        if (!isComplete || picture.active) return;
        var bounds = icon.FindPlace(house!);
        smoke.scale = Vector2.one * (bounds.width / house!.size.x);
        smoke.position = icon.position + bounds.position + chimney * smoke.scale;
        smoke.DrawTree(painter);
    }

    private void Heat(Picture house)
    {
        this.house = house;
        chimney = house.marks.Where(mark => mark.name == "smoke").Select(mark => Vector2.Lerp(mark.from, mark.to, 0.5f)).First();
        smoke.Begin(WarmUp);
    }
}
