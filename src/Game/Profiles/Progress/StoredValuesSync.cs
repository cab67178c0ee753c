using KX;
using Stage.Windows;
using VL2.Online;
using VL2.ServerApi;
using VL2.UI;

namespace VL2.Profiles;

/// <summary>
/// Saves the player's values on the game server, at most once every few seconds. Changes that aren't saved yet are also stored on this machine,
/// separately for each player.
/// </summary>
internal sealed class StoredValuesSync
{
    private const float FLUSH_TIME = 5;

    private readonly BinDataRaw values;
    private readonly ProfileRefresh refresh;
    private readonly BinDataRaw unsent = new();
    private long userId;
    private long? savedAt;
    private int changes;
    private float flushTimer;
    private bool isSending, isRefused;

    public StoredValuesSync(BinDataRaw values, ProfileRefresh refresh)
    {
        (this.values, this.refresh) = (values, refresh);
        values.Changed += Keep;
        unsent.Read(PlayerPrefs.GetString(key, null)); // values that an earlier run of the game stored before any login
    }

    private string key => $"Profile.LocalBinDataRaw.{ServerIdentity.NameOf(userId)}";

    /// <summary>Applies the server's values. Local changes that aren't saved yet take precedence.</summary>
    /// <returns>Whether any value has changed.</returns>
    public bool SetData(BinDataTO? data, long userId)
    {
        var before = values.ToText();
        if (userId != this.userId) ChangeUser(userId);
        values.Clear();
        values.Read(data?.binData);
        values.Read(unsent.ToText());
        savedAt = data?.savedAt;
        return values.ToText() != before;
    }

    public void Update(float deltaTime)
    {
        flushTimer += deltaTime;
        if (flushTimer < FLUSH_TIME || isSending || unsent.isEmpty || userId == 0) return;
        flushTimer = 0;
        isSending = true;
        refresh.Ask(ProfileRequestMask.BinDataRaw, Send); // loads the server's values first, because another machine may have changed them
    }

    private void Send()
    {
        var (user, sent) = (userId, changes);
        NetworkManager.SaveBinData(new() { binData = values.ToText(), savedAt = savedAt }, response =>
        {
            isSending = false;
            Notify(response.error);
            if (response.WithError() || user != userId || sent != changes) return;
            unsent.Clear();
            PlayerPrefs.DeleteKey(key);
        });
    }

    /// <summary>
    /// Tells the player if saving fails because of an internal error of the server, but not during a match. Repeated errors are reported only once.
    /// </summary>
    private void Notify(Error? error)
    {
        if (error?.code != ErrorCode.INTERNAL_ERROR) isRefused = false;
        else if (!isRefused && !WindowSystem.IsOpen<MatchScreen>())
        {
            isRefused = true;
            NetworkManager.RaiseError(error);
        }
    }

    private void Keep(string changed)
    {
        changes++;
        unsent.Copy(values, changed);
        PlayerPrefs.SetString(key, unsent.ToText());
    }

    /// <summary>Switches to another player's values. Values that were set before any player was known are kept for the new player.</summary>
    private void ChangeUser(long userId)
    {
        var early = this.userId == 0 ? unsent.ToText() : null;
        if (early != null) PlayerPrefs.DeleteKey(key);
        this.userId = userId;
        unsent.Clear();
        unsent.Read(PlayerPrefs.GetString(key, null));
        unsent.Read(early);
        if (!unsent.isEmpty) PlayerPrefs.SetString(key, unsent.ToText());
    }
}
