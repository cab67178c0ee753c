using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Database.Managers;
using VL2.Gallery;
using VL2.Gallery.Scenes;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Library.Scenes;

/// <summary>The library, and single articles.</summary>
internal static class LibraryScenes
{
    /// <summary>The library of a new player.</summary>
    [GalleryScene("library/new")]
    public static Node OpenNew(Pictures pictures)
    {
        MenuScenes.SignIn(exp: 60, heroes: 2, chests: 1);
        Reward(1, 5);
        return Open(pictures);
    }

    /// <summary>The library when all articles have been read.</summary>
    [GalleryScene("library/read")]
    public static Node OpenRead(Pictures pictures)
    {
        MenuScenes.SignIn(exp: 5200, heroes: 6, chests: 3);
        foreach (var article in LibraryArticles.all.SelectMany(category => category.subCategories).SelectMany(group => group.items))
            LibraryArticles.SetRead(article);
        return Open(pictures);
    }

    /// <summary>A scene for each article, with a reward at its end.</summary>
    [GalleryScenes, GalleryMoment(5)]
    public static IEnumerable<(string name, Func<Pictures, Node> open)> Articles()
    {
        DatabaseManager.LoadIfNeeded();
        return LibraryArticles.all.SelectMany(category => category.subCategories).SelectMany(category => category.items)
            .Select(article => ($"library/{article.clientId}", (Func<Pictures, Node>)(pictures => Open(pictures, article.clientId))));
    }

    private static SceneBackground Open(Pictures pictures)
    {
        WindowSystem.Show<LibraryScreen>(screen => screen.OnParametersPass(pictures));
        return new SceneBackground();
    }

    private static SceneBackground Open(Pictures pictures, int number)
    {
        MenuScenes.SignIn(exp: 5200, heroes: 6, chests: 3);
        Reward(number);
        var group = LibraryArticles.FindGroup(number)!;
        LibraryPopupScreen.Open(pictures, group, Array.FindIndex(group.items, article => article.clientId == number));
        return new SceneBackground();
    }

    /// <summary>Adds a reward to the given articles.</summary>
    private static void Reward(params int[] articles) => SocialUtils.player.SetInfo(new()
    {
        updateMask = (long)ProfileRequestMask.Ads,
        availablePlacement = Array.ConvertAll(articles, number => new ProfileResponseTO.PlacementDataTO
        {
            name = $"{GiftOccasions.Article}{number}", countRemaining = 1, cargoes = [GiftKinds.Make(Currency.Gold, 20)],
        }),
    });
}
