using KX;
using Stage.Input;

namespace VL2.Gameplay.Modules.Input;

/// <summary>
/// Counts how often a player has sent soldiers and cast cards with a gamepad, until button prompts over the map are no longer needed. Guests start
/// from zero in each match, because the guest may be another person each time.
/// </summary>
public sealed class GamepadExperience(PlayerInput playerInput)
{
    private const int Enough = 3;
    private const string SendsKey = "Battle.PadSends", CastsKey = "Battle.PadCasts";

    private int sends = playerInput.isGuest ? 0 : PlayerPrefs.GetInt(SendsKey, 0);
    private int casts = playerInput.isGuest ? 0 : PlayerPrefs.GetInt(CastsKey, 0);

    public bool isEnough => sends >= Enough && casts >= Enough;

    internal void NoteSent() => Note(ref sends, SendsKey);

    internal void NoteCast() => Note(ref casts, CastsKey);

    private void Note(ref int count, string key)
    {
        if (playerInput.device != InputDevice.Gamepad || count >= Enough) return;
        count++;
        if (!playerInput.isGuest) PlayerPrefs.SetInt(key, count);
    }
}
