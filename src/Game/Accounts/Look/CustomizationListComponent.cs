using KX.Content;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.UI.Components;

namespace VL2.Accounts;

/// <summary>A list of looks for the player's profile, such as pictures or borders. One of them is selected.</summary>
public sealed class CustomizationListComponent : ListComponent
{
    private const float ItemSize = 72;

    private int equippedId;

    public CustomizationListComponent()
        => (template, layout) = (() => new CustomizationItemComponent(ItemSize), new GridLayout(ItemSize, Theme.smallGap));

    /// <param name="onItemDraw">Shows a look on an item.</param>
    /// <param name="onChange">Called with the id of the newly selected look.</param>
    public void SetInfo(int[] sourceData, int equippedId, Action<CustomizationItemComponent, int> onItemDraw, Action<int> onChange)
    {
        this.equippedId = equippedId;
        Fill<CustomizationItemComponent>(sourceData.Length, (item, index) =>
        {
            var id = sourceData[index];
            onItemDraw(item, id);
            item.isEquipped = id == equippedId;
            item.SetCallback(() => OnEquip(id, onChange));
        });
    }

    private void OnEquip(int newId, Action<int> onChange)
    {
        if (newId != equippedId) onChange(newId);
    }
}

/// <summary>A button in the list. It shows a portrait with its border, or one of the icons that players can choose for their profile.</summary>
public sealed class CustomizationItemComponent : ButtonComponent
{
    private const float LightScale = 1.08f, SignScale = 0.6f;

    private readonly ProfileAvatarComponent avatar = new();
    private readonly ImageComponent sign = new();

    public CustomizationItemComponent(float size)
    {
        kind = ButtonKind.Bare;
        padding = 0;
        Add(avatar.Size(size, size).Align(Align.Center));
        Add(sign.Size(size * SignScale, size * SignScale).Align(Align.Center).Margin(size * (1 - SignScale) / 2));
    }

    public bool isEquipped { get; set; }

    public override string description => $"button \"{(avatar.active ? avatar.description : sign.picture)}\"";

    public void SetAvatar(int avatarId, int borderId)
    {
        avatar.SetInfo(avatarId, borderId);
        avatar.active = true;
        sign.active = false;
    }

    public void SetSign(PictureId picture)
    {
        sign.picture = picture.isEmpty ? "icon/close" : picture;
        avatar.active = false;
        sign.active = true;
    }

    protected override void Draw(Painter painter)
    {
        if (isEquipped) PortraitComponent.DrawDisc(painter, size, Stage.Windows.Theme.accent, LightScale);
        else if (sign.active) PortraitComponent.DrawDisc(painter, size, Stage.Windows.Theme.quiet, 0.9f);
        base.Draw(painter);
    }
}
