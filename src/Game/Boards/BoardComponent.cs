using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Profiles;

namespace VL2.Boards;

/// <summary>
/// People by their places. The player's own line is marked and comes into view. New figures replace the old ones where they stand, so nobody
/// loses what they are looking at.
/// </summary>
public sealed class BoardComponent : ListViewComponent
{
    private const float HeadingHeight = 64;

    private readonly Func<WindowComponent> person, heading;
    private IReadOnlyList<BoardRow> rows = [];

    /// <summary>The row with the player; below 0 if they aren't on the board.</summary>
    private int ownRow = -1;

    /// <summary>Whether the player's row hasn't come into view yet, since there was no place for the board.</summary>
    private bool isNew;

    /// <param name="points">The sign of what is counted here.</param>
    /// <param name="onPress">Called with the person who was pressed.</param>
    public BoardComponent(PictureId points, Action<BoardPerson> onPress)
    {
        person = () => new BoardPersonComponent(points, onPress);
        heading = () => new BoardHeadingComponent(points);
        templateOf = row => rows[row] is BoardPerson ? person : heading;
        (rowHeight, mostWanted) = (BoardPersonComponent.Height, 5 * BoardPersonComponent.Height);
    }

    public void SetRows(IReadOnlyList<BoardRow> rows)
    {
        var isSameShape = rows.Select(row => row.GetType()).SequenceEqual(this.rows.Select(row => row.GetType()));
        var lastOwn = ownRow;
        this.rows = rows;
        ownRow = rows.Index().FirstOrDefault(row => row.Item is BoardPerson person && IsPlayer(person), (-1, null!)).Index;
        if (isSameShape) Refill();
        else SetItems<WindowComponent>(rows.Count, Fill);
        if (ownRow < 0 || ownRow == lastOwn) return;
        if (lastOwn >= 0) MoveToRow(ownRow);
        else isNew = true;
    }

    public static bool IsPlayer(BoardPerson person) => person.userId == SocialUtils.player.serverUserId;

    protected override void ArrangeParts()
    {
        base.ArrangeParts();
        if (!isNew || size.y <= 0) return;
        isNew = false;
        MoveToRow(ownRow, atOnce: true);
    }

    protected override float GetRowHeight(int row) => rows[row] is BoardPerson ? rowHeight : HeadingHeight;

    private void Fill(WindowComponent part, int row)
    {
        if (part is BoardPersonComponent line) line.SetInfo((BoardPerson)rows[row]);
        else ((BoardHeadingComponent)part).SetInfo((BoardHeading)rows[row]);
    }
}
