using KX;
using Stage.Drawing;
using VL2.Database.Managers;
using VL2.ServerApi;
using VL2.Views;

namespace VL2.Profiles;

/// <summary>The land of the season where nobody lives. All pages lie on it that have no place of their own, so one picture serves them all.</summary>
public static class OpenLand
{
    private static readonly GroundAhead ahead = new();

    /// <summary>What the server has told of seasons when the land was chosen.</summary>
    private static ChallengesTO? told;

    /// <summary>The land that is kept for pages to come, and its size.</summary>
    private static (OpenGround ground, Vector2 size) kept;

    /// <summary>The land to draw into a frame.</summary>
    internal static OpenGround ground
    {
        get
        {
            var news = SocialUtils.player.challenges.data;
            if (news == told || DatabaseManager.GetSource(records => records) == null) return field;
            told = news;
            return field = new(SeasonInfo.current?.land ?? SeasonLand.summer);
        }
    } = new(SeasonLand.summer);

    /// <summary>Fills a page, or all of the screen.</summary>
    public static void Draw(Painter painter, Vector2 size) => ahead.Draw(painter, ground, size);

    /// <summary>
    /// Paints the land before somebody opens a page. It is drawn once below what the player sees, and from then on it is there.
    /// </summary>
    public static void Keep(Painter painter, Vector2 size)
    {
        var wanted = (ground, size);
        if (kept == wanted || !ahead.IsThere(painter.pictures, ground, size)) return;
        ahead.Draw(painter, ground, size);
        kept = wanted;
    }
}
