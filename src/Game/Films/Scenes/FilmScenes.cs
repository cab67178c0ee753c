using Stage.Drawing;
using Stage.Scene;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Gallery;

namespace VL2.Films.Scenes;

internal static class FilmScenes
{
    [GalleryScenes]
    public static IEnumerable<(string name, Func<Pictures, Node> open)> All()
        => from name in new[] { "valley-start", "giants-step", "valley-end", "north-start", "north-end", "return" }
           select ($"films/{name}", (Func<Pictures, Node>)(pictures =>
           {
               FilmPlayer.Show(pictures, DatabaseManager.GetFilteredFirst<MovieInfo>(movie => movie.name == $"films/{name}")!);
               return new Node();
           }));
}
