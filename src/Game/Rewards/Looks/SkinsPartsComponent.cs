using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Sounds;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;

namespace VL2.Rewards;

/// <summary>A look, covered by the puzzle pieces that the player still lacks.</summary>
internal sealed class SkinsPartsComponent : WindowComponent
{
    private readonly ImageComponent picture = new();
    private readonly PuzzleCoverComponent cover = new();
    private readonly TextComponent count = new() { role = TextRole.Strong, textAlign = TextAlign.Center, maxLines = 1, bestFit = true };

    /// <param name="size">The length of the picture's sides.</param>
    public SkinsPartsComponent(float size)
    {
        layout = LineLayout.Column(0);
        var place = Add(new Group().Size(size, size).Align(Align.Center));
        place.Add(picture.Margin(size / 20));
        place.Add(cover);
        Add(count);
    }

    /// <param name="opened">The number of pieces that the player has.</param>
    /// <param name="news">The number of newly won pieces, which fly off now.</param>
    public void SetInfo(PictureId picture, Color owner, int opened, int news = 0)
    {
        var order = GetOrder();
        this.picture.picture = picture;
        this.picture.ownerColor = owner;
        cover.pieces = order.Skip(opened).Sum(piece => 1 << piece);
        count.SetValue($"{opened}/{ProfileSkin.AllParts}");
        if (news == 0) return;
        cover.LetLeap(order[(opened - news)..opened]);
        Sound.Play("reels/piece");
    }

    /// <summary>The order in which the player gets the pieces. It differs between players, but stays the same for each of them.</summary>
    private static int[] GetOrder()
    {
        int[] order = [.. Enumerable.Range(0, ProfileSkin.AllParts)];
        new Random((int)SocialUtils.player.serverUserId).Shuffle(order);
        return order;
    }
}
