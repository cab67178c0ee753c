using KX.Taptic;
using Stage.Input;
using Stage.Windows;
using VL2.Gameplay;
using VL2.Managers;
using VL2.User;

namespace Gameplay.Tests.Modules.Input;

public sealed class VibrationTests : IRumble
{
    private readonly PlayedMatch match = new();
    private int times;

    bool IRumble.isAvailable => true;

    private Player enemy => match.battle.players.players[1];

    void IRumble.Rumble(float strength, float seconds) => times++;

    [Fact]
    public void GamepadConnectedDuringMatchVibrates()
    {
        match.driver.SwitchToPad();
        Assert.False(IsFelt(() => match.points[5].capture.Catch(match.me)));
        Plug();
        Assert.True(IsFelt(() => match.points[4].capture.Catch(match.me)));
        Assert.True(IsFelt(() => match.points[4].capture.Catch(enemy)));
        Assert.False(IsFelt(() => match.points[7].capture.Catch(enemy))); // this doesn't concern the player
        Assert.True(IsFelt(Refuse));

        match.driver.Move(PlayedMatch.freeLand); // the player uses the mouse again
        Assert.False(IsFelt(() => match.points[4].capture.Catch(match.me)));
    }

    [Fact]
    public void GamepadVibratesWhenOrderTargetChanges()
    {
        Plug();
        match.driver.SwitchToPad();
        match.driver.HoldPad(PadButton.RightTrigger);
        Assert.False(IsFelt(() => { }));
        Assert.True(IsFelt(() => match.driver.PushStick(new(1, 0))));
    }

    [Fact]
    public void VibrationCanBeDisabled()
    {
        Plug();
        WindowSystem.Show<SettingsScreen>();
        match.driver.Click("Gamepad vibrates");
        match.driver.Key(Key.Escape);
        match.driver.Settle();
        match.driver.SwitchToPad();
        Assert.False(IsFelt(Refuse));
        UsersManager.instance.Load();
        Assert.False(UsersManager.instance.settings.vibration);
    }

    private void Plug() => match.driver.Send(new(InputKind.PadFound) { motors = this });

    /// <summary>Gives a command that is refused, because the building has no units to send.</summary>
    private void Refuse()
    {
        match.points[0].garrison.value = 0;
        match.driver.HoldPad(PadButton.RightTrigger);
        match.driver.PressPad(PadButton.South);
        match.driver.ReleasePad(PadButton.RightTrigger);
    }

    private bool IsFelt(Action happen)
    {
        var before = times;
        happen();
        match.driver.Run(0.5f);
        return times > before;
    }
}
