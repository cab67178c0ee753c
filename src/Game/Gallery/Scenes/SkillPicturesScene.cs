/*
 * Draws every skill picture from the hero cards and talents in a grid of eleven columns that fills
 * the parent. The list is collected once, when the node is created; Draw then computes the cells
 * from the parent's size each time and paints straight to the painter, without child nodes. That
 * is why the factory in Open ignores the pictures it is given.
 */
using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay.HUD;

namespace VL2.Gallery.Scenes;

/// <summary>All pictures of skills, in large and in the small size of the players bar, ready and not ready.</summary>
internal sealed class SkillPicturesScene : Node
{
    /// <summary>
    /// Columns is a float, so that the divisions in Draw keep their fractions until they are
    /// rounded explicitly.
    /// </summary>
    private const float Large = 72, Small = 20, Gap = 8, Columns = 11;

    /// <summary>
    /// Skills can share a picture, so duplicates are dropped. Ordinal order by path keeps pictures
    /// with the same path prefix side by side.
    /// </summary>
    private readonly PictureId[] pictures = [.. DatabaseManager.GetFiltered<HeroEquipSkillHeader>(_ => true).Select(card => card.skill)
        .Concat(DatabaseManager.GetFiltered<HeroTalentSkillHeader>(_ => true).Select(talent => talent.skill))
        .Select(skill => skill!.skillDescription!.iconResource).Distinct()
        .Where(picture => picture.ToString().StartsWith("skill/", StringComparison.Ordinal))
        .OrderBy(picture => picture.ToString(), StringComparer.Ordinal)];

    [GalleryScenes]
    public static IEnumerable<(string, Func<Pictures, Node>)> Open() => [("stage/skills", _ => new SkillPicturesScene())];

    protected override void Draw(Painter painter)
    {
        var cell = new Vector2(parent!.size.x / Columns, parent.size.y / MathF.Ceiling(pictures.Length / Columns));
        painter.Fill(new(0, 0, parent.size.x, parent.size.y), Theme.parchment);
        foreach (var (i, picture) in pictures.Index())
        {
            // Picture 13 lands in column 13 % 11 = 2 and row floor(13 / 11) = 1. The block of
            // large picture, gap and small picture is 100 wide and 72 high, and half of what the
            // cell has left over centres it.
            var position = new Vector2(i % Columns, MathF.Floor(i / Columns)) * cell + (cell - new Vector2(Large + Gap + Small, Large)) / 2;
            Show(picture, position, Large);
            var beside = position + new Vector2(Large + Gap, Gap);
            // The second small picture stands 28 below the first, which still ends above the lower
            // edge of the large one.
            foreach (var ground in new[] { SkillSlotState.ready, ManaConversion.glass })
            {
                painter.Fill(new Rect(beside.x, beside.y, Small, Small).Inset(-2), ground, Gap);
                Show(picture, beside, Small);
                beside.y += Small + Gap;
            }
        }

        void Show(PictureId picture, Vector2 position, float side)
            => painter.Draw(painter.pictures.Get(picture), new(position.x, position.y, side, side), Color.white, Color.white);
    }
}
