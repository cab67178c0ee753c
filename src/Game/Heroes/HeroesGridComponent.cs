using Stage.Drawing;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>
/// All heroes to choose one from. Whoever can't be led yet, or not here, stands grey among them and says why. A press on the chosen one
/// leads to their page.
/// </summary>
public sealed class HeroesGridComponent : WindowComponent
{
    private const int FacesInRow = 4;

    private readonly Pictures pictures;
    private readonly float faceSize;
    private readonly Group people = new();
    private readonly TextComponent title = new() { role = TextRole.Strong, textAlign = TextAlign.Center, maxLines = 1, bestFit = true };
    private readonly TextComponent character = new() { role = TextRole.Small, textAlign = TextAlign.Center, maxLines = 2, bestFit = true };
    private HeroFaceComponent[] faces = [];

    /// <summary>Where not everybody can be led, the choice counts only there.</summary>
    private HeroInfo? standIn;

    /// <param name="hasWords">Whether it also tells who is chosen.</param>
    public HeroesGridComponent(Pictures pictures, float faceSize, bool hasWords)
    {
        (this.pictures, this.faceSize) = (pictures, faceSize);
        layout = new LineLayout(true, 4);
        people.layout = new GridLayout(faceSize, Theme.smallGap, FacesInRow);
        Add(people);
        Add(title);
        Add(character);
        title.active = character.active = hasWords;
    }

    public HeroInfo leader => standIn ?? HeroesManager.instance.leader;

    /// <param name="offered">All, if none are named.</param>
    /// <param name="available">Those of them who can be led here; also all, if none are named.</param>
    public void SetInfo(HeroInfo[]? offered, HeroInfo[]? available)
    {
        foreach (var face in faces) people.RemovePart(face);
        faces = [.. HeroOrder.GetAll().Where(hero => IsAmong(offered, hero)).Select(hero => AddFace(hero, IsAmong(available, hero)))];
        var free = faces.Where(face => !face.isMissing).Select(face => face.hero).ToArray();
        standIn = IsForAll(offered) && IsForAll(available) ? null : free.Contains(HeroesManager.instance.leader) ? HeroesManager.instance.leader
            : free.FirstOrDefault();
        ShowChosen();
    }

    private static bool IsForAll(HeroInfo[]? heroes) => heroes is not { Length: > 0 };

    private static bool IsAmong(HeroInfo[]? heroes, HeroInfo hero) => IsForAll(heroes) || heroes!.Contains(hero);

    private HeroFaceComponent AddFace(HeroInfo hero, bool isAvailable)
    {
        var (face, hasJoined) = (people.AddPart(new HeroFaceComponent(faceSize).MinWidth(faceSize).MinHeight(faceSize)),
            HeroesManager.HasJoined(hero));
        face.SetHero(hero);
        face.SetMissing(!hasJoined || !isAvailable, hasJoined ? 0 : NextHero.GetLevel(hero));
        if (hasJoined && SocialUtils.player.GetHeroItem(hero.clientId) is { } own)
            face.SetGrowth(rating: 0, own.IsUpgradeAvailable(SocialUtils.player), own.victoriesToRank);
        face.SetCallback(() =>
        {
            if (!hasJoined) NextHero.Explain(hero, face);
            else if (!isAvailable) Tips.Explain(face, "Campaign|StaysHome", Localization.Get(hero.GetTitle()));
            else if (hero == leader) WindowSystem.Show<HeroMainScreen>(screen => screen.OnParametersPass(pictures, hero.clientId));
            else if (standIn != null) standIn = hero;
            else HeroesManager.instance.chosen = hero;
            ShowChosen();
        });
        return face;
    }

    private void ShowChosen()
    {
        foreach (var face in faces) face.isChosen = face.hero == leader;
        title.SetText(leader.GetTitle());
        character.SetText(leader.GetDescription());
    }
}
