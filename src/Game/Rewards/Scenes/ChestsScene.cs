using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Gallery;

namespace VL2.Rewards.Scenes;

/// <summary>All chests, closed and open, each in a large and a small size.</summary>
internal sealed class ChestsScene : Node
{
    private const float Large = 230, Small = 40;

    private ChestsScene(Pictures pictures)
    {
        var x = 140;
        foreach (var chest in DatabaseManager.GetFiltered<ChestInfo>().OrderBy(chest => chest.clientId))
        {
            Show(chest.GetIconResource(IconSize.Normal), new(x, 170), Large);
            Show(chest.openedIconResource, new(x, 430), Large);
            Show(chest.GetIconResource(IconSize.Small), new(x - 30, 610), Small);
            Show(chest.openedIconResource, new(x + 30, 610), Small);
            x += 250;
        }

        void Show(PictureId picture, Vector2 position, float width)
            => Add(new Sprite(pictures.Get(picture)) { position = position, size = new(width, width) });
    }

    [GalleryScene("reveal/all-chests")]
    public static Node Open(Pictures pictures) => new ChestsScene(pictures);

    protected override void Draw(Painter painter)
    {
        painter.Fill(new(0, 0, parent!.size.x, parent.size.y), Theme.wood);
        painter.Fill(new(0, 0, parent.size.x, parent.size.y / 2), Theme.parchment);
    }
}
