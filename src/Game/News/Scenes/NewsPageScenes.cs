using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Gallery;
using VL2.Gallery.Scenes;
using VL2.UI.Popups;

namespace VL2.News.Scenes;

/// <summary>The news of the game and of a server's operators.</summary>
internal static class NewsPageScenes
{
    [GalleryScene("screens/news")]
    public static Node Open(Pictures _) => Open(read: 0);

    /// <summary>A news item with a button to the related page.</summary>
    [GalleryScene("screens/news/place")]
    public static Node OpenWithWay(Pictures _) => Open(read: 4);

    [GalleryScene("screens/news/server")]
    public static Node OpenOfServer(Pictures _) => Open(read: 5);

    [GalleryScene("screens/news/none")]
    public static void OpenNone()
    {
        AccountScenes.SignIn();
        WindowSystem.Show<NewsScreen>();
    }

    [GalleryScene("screens/web-link")]
    public static void Leave() => WebLink.Follow("https://play.example.org/cup");

    /// <param name="read">The number of news items that the player has read.</param>
    private static SampleNews Open(int read)
    {
        AccountScenes.SignIn();
        var news = new SampleNews();
        foreach (var item in NewsManager.instance.news.Take(read)) NewsManager.SetSeen(item);
        WindowSystem.Show<NewsScreen>();
        return news;
    }
}
