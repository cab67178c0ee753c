using KX;
using Stage.Drawing;
using VL2.Database.Managers;
using VL2.ServerApi;
using VL2.Views;

namespace VL2.Profiles;

/// <summary>
/// The landscape of the current season without buildings. Pages without a background of their own use it, so that they all share one picture.
/// </summary>
public static class DefaultPageBackground
{
    private static readonly AsyncGround asyncGround = new();

    /// <summary>The server's season data from which the current landscape was created.</summary>
    private static ChallengesTO? told;

    /// <summary>The landscape that was painted ahead, and its size.</summary>
    private static (WildGround ground, Vector2 size) kept;

    /// <summary>The landscape of the current season; a summer landscape if the season isn't known yet.</summary>
    internal static WildGround ground
    {
        get
        {
            var news = SocialUtils.player.challenges.data;
            if (news == told || DatabaseManager.GetSource(records => records) == null) return field;
            told = news;
            return field = new(SeasonInfo.current?.land ?? SeasonLand.summer);
        }
    } = new(SeasonLand.summer);

    /// <summary>Draws the landscape as the background of a page or of the whole screen.</summary>
    public static void Draw(Painter painter, Vector2 size) => asyncGround.Draw(painter, ground, size);

    /// <summary>
    /// Paints the landscape ahead of time, so that pages open without delay. The finished painting is drawn once, which puts it into the cache. The
    /// caller must cover it with other content.
    /// </summary>
    public static void Keep(Painter painter, Vector2 size)
    {
        var wanted = (ground, size);
        if (kept == wanted || !asyncGround.IsReady(painter.pictures, ground, size)) return;
        asyncGround.Draw(painter, ground, size);
        kept = wanted;
    }
}
