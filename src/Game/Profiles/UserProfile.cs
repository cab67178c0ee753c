using VL2.ServerApi;
using static VL2.Profiles.CallbackEventType;

namespace VL2.Profiles;

/// <summary>The data about a person, such as the player, a friend or an opponent.</summary>
public class UserProfile
{
    private readonly ProfileListeners listeners;

    public UserProfile() => listeners = new(this);

    /// <summary>The person's id on the game server; 0 if it is unknown.</summary>
    public long serverUserId { get; internal set; }

    public string userName { get; internal set => Set(ref field, value, NameChanged); } = "";
    public int avatarIndex { get; internal set => Set(ref field, value, AvatarChanged); }
    public int avatarBorderIndex { get; internal set => Set(ref field, value, AvatarBorderChanged); }
    public int experience { get; internal set => Set(ref field, value, ExperienceChanged); }
    public int level => ExperienceLevels.GetLevelFromExperience(experience);

    public int leagueIndex { get; internal set => Set(ref field, value, LeagueIndexChanged); }
    public int leaguePlace { get; internal set => Set(ref field, value, LeagueChanged); }
    public int leagueRating { get; internal set => Set(ref field, value, LeagueChanged); }
    public int bestLeagueIndex { get; internal set => Set(ref field, value, LeagueChanged); }

    /// <summary>Whether ratings and leagues are shown in this profile.</summary>
    public virtual bool knowsRating => !SocialUtils.player.learnsRatingLater;

    /// <summary>The id of the person's chosen hero; 0 if it is unknown.</summary>
    public int heroClientId { get; internal set => Set(ref field, value, HeroChanged); }

    /// <summary>All heroes of the game, including those that the person doesn't have. Empty until the profile is loaded.</summary>
    public List<ProfileHero> heroes { get; } = [];

    public ProfileStatistic stat { get; } = new();
    public ProfileThings things { get; } = new();
    public ProfileSocials socials { get; } = new();
    public ProfilePremium premium { get; } = new();
    public ProfileSkills skills { get; } = new();
    public ProfilePassiveSkills passiveSkills { get; } = new();

    /// <summary>
    /// The current tier in the person's skill tree, counted from 1, and the share of its skills that they have learned, from 0 to 1. The number is 0
    /// if the tier is unknown.
    /// </summary>
    public (int number, float share) tier { get; private set; }

    public ProfileSharedData sharedData { get; internal set; } = new();

    public FriendConnection friendConnectionType { get; internal set; }
    public FriendsListType listType { get; internal set; }

    /// <summary>Whether the person and the player are friends.</summary>
    public bool isFriend => friendConnectionType == FriendConnection.Both;

    /// <summary>Whether the person is a friend or has sent a friend request.</summary>
    public bool isFriendToMe => friendConnectionType.HasFlag(FriendConnection.BtoA);

    /// <summary>Whether the person is a friend or has received a friend request from the player.</summary>
    public bool isMeToFriend => friendConnectionType.HasFlag(FriendConnection.AtoB);

    /// <summary>Whether a friend is offline, online, away or in a match.</summary>
    public virtual OnlineState state { get; private set; } = OnlineState.Offline;

    /// <summary>The id of the room in which the person is waiting, if the player can join them there; otherwise 0.</summary>
    public long openRoom { get; private set; }

    public void AddCallback(CallbackEventType type, Action<UserProfile> listener) => listeners.Add(type, listener);

    public void RemoveCallback(CallbackEventType type, Action<UserProfile> listener) => listeners.Remove(type, listener);

    public int CountCallbacks(CallbackEventType type) => listeners.Count(type);

    public void RaiseCallback(CallbackEventType type) => listeners.Raise(type);

    /// <summary>Applies a person's public profile.</summary>
    public void SetInfo(UserProfileResponseTO info)
    {
        SetPerson(info);
        SetAll(info);
        heroClientId = info.heroClientId;
        SetHeroes(info.heroes);
        stat.SetInfo(info.stat);
        things.SetInfo(info.things);
        socials.SetInfo(info.socials);
        passiveSkills.SetInfo(info.passiveSkills);
        SetTier(info);
    }

    /// <summary>Applies an entry of the friends list or of search results.</summary>
    public void SetInfo(FriendListTO.FriendItem info)
    {
        SetPerson(info);
        SetAll(info);
        friendConnectionType = (FriendConnection)info.connectionType;
        listType |= (FriendsListType)info.listType;
        SetState((OnlineState)info.state, info.room);
    }

    internal void SetState(OnlineState state, long openRoom = 0) => (this.state, this.openRoom) = (state, openRoom);

    /// <summary>Returns the hero with this id. Without an id, returns the chosen hero, or another one if the choice is unknown.</summary>
    public ProfileHero? GetHeroItem(int clientId = 0)
    {
        if (clientId != 0) return heroes.Find(hero => hero.heroId == clientId);
        return heroes.Find(hero => hero.heroId == heroClientId) ?? heroes.Find(hero => hero.level > 0) ?? heroes.FirstOrDefault();
    }

    internal void SetPerson(UserInfoBaseTO info)
    {
        serverUserId = info.userId;
        userName = info.name ?? "";
        experience = info.exp;
    }

    internal void SetLeague(UserInfoBaseTO info)
    {
        leagueIndex = info.leagueIndex;
        leaguePlace = info.leaguePlace;
        leagueRating = info.leagueRating;
        bestLeagueIndex = info.bestLeagueIndex;
    }

    internal void SetTier(UserInfoBaseTO info) => tier = (info.passiveTier, info.passiveTierProgress);

    internal void SetAvatar(UserInfoSocialBaseTO info) => (avatarIndex, avatarBorderIndex) = (info.avatarIndex, info.avatarBorderIndex);

    internal void SetSharedData(string? text)
    {
        var before = sharedData.AsString();
        sharedData = new(text);
        if (sharedData.AsString() != before) RaiseCallback(SharedDataChanged);
    }

    /// <summary>Applies the server's data about heroes. Heroes without data get level 0.</summary>
    internal void SetHeroes(ProfileResponseTO.HeroClientTO[]? records)
    {
        var hasChanged = false;
        foreach (var hero in HeroesManager.GetItems())
        {
            var item = heroes.Find(item => item.heroId == hero.clientId);
            if (item == null)
            {
                item = new();
                heroes.Add(item);
            }
            hasChanged |= item.SetInfo(this,
                records?.FirstOrDefault(record => record.clientId == hero.clientId) ?? new() { clientId = hero.clientId });
        }
        if (!hasChanged) return;
        RaiseCallback(HeroSoulsChanged);
        RaiseCallback(HeroesChanged);
    }

    /// <summary>Sets a value, and notifies listeners if it has changed.</summary>
    protected void Set<T>(ref T field, T value, CallbackEventType type)
    {
        var hasChanged = DeepComparison.HasChanged(field, value);
        field = value;
        if (hasChanged) RaiseCallback(type);
    }

    private void SetAll(UserInfoSocialBaseTO info)
    {
        SetLeague(info);
        SetAvatar(info);
        SetSharedData(info.sharedData);
        premium.SetInfo(new() { hadPremium = info.premiumFlag, secs = info.premiumFlag ? 1 : 0 });
    }
}
