using KX;
using Stage.Input;
using Stage.Testing;
using Stage.Texts;
using VL2.Database.Input;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Input;

namespace Gameplay.Tests.HUD;

/// <summary>The mouse or gamepad with which a <see cref="FingerFollower"/> plays. Buildings are given by their indexes.</summary>
internal abstract class PlayerControls(FingerFollower person)
{
    protected FingerFollower person { get; } = person;

    protected Driver driver => person.driver;

    /// <summary>Sends the chosen share of the units.</summary>
    public abstract void Send(int from, int to);

    public abstract void ChooseHalf();

    public abstract void Upgrade(int point);

    public abstract void OpenMenu(int point);

    /// <summary>Chooses an entry of the open menu.</summary>
    /// <param name="type">The type to turn the building into; null for its next level.</param>
    public abstract void Build(PointInfo.Type type);

    /// <summary>Selects all buildings of the player.</summary>
    public abstract void Gather();

    public abstract void ReadCard();

    public abstract void Cast(Func<Vector2> findPlace);

    /// <summary>Confirms that the player has read a text.</summary>
    public abstract void GoOn();
}

internal sealed class MouseControls(FingerFollower person) : PlayerControls(person)
{
    private Vector2 card => driver.Find(Localization.Get("Hail|Name")).placeOnStage.center;

    public override void Send(int from, int to) => driver.Drag(person.PlaceOf(from), person.PlaceOf(to));

    public override void ChooseHalf() => driver.Click("50%");

    public override void Upgrade(int point)
    {
        driver.ClickAt(person.PlaceOf(point));
        driver.ClickAt(person.PlaceOf(point));
    }

    public override void OpenMenu(int point) => driver.ClickAt(person.PlaceOf(point), button: 1);

    public override void Build(PointInfo.Type type)
        => driver.Click(type == PointInfo.Type.None ? Localization.Get("Building|Level", person.gameplay.playerInput!.pointWithMenu!.level + 1, 4)
            : Localization.Get($"Building|{type}"));

    public override void Gather()
    {
        Vector2[] own = [.. person.battle.gameplay.points.Where(point => point.owner == person.me).Select(point => person.PlaceOf(point.index))];
        driver.Drag(own.Aggregate(Vector2.Min) - new Vector2(70, 70), own.Aggregate(Vector2.Max) + new Vector2(70, 50));
    }

    public override void ReadCard()
    {
        driver.Move(card);
        person.Watch(2.5f);
        driver.Move(card - new Vector2(0, 300));
    }

    public override void Cast(Func<Vector2> findPlace) => driver.Drag(card, person.gameplay.camera.WorldToScreen(findPlace()));

    public override void GoOn() => driver.Click(Localization.Get("Hint|Read"));
}

/// <summary>A gamepad. It has a button of its own for sending half of the units, and sends from several villages one after the other.</summary>
internal sealed class PadControls : PlayerControls
{
    private bool sendsHalf;

    public PadControls(FingerFollower person) : base(person) => driver.SwitchToPad();

    private PlayerInput controls => person.gameplay.playerInput!;

    private GamepadCommands commands => new(driver, person.gameplay);

    public override void Send(int from, int to)
    {
        var points = person.battle.gameplay.points;
        commands.Send(points[from], points[to], sendsHalf ? PadButton.North : PadButton.South);
    }

    public override void ChooseHalf()
    {
        sendsHalf = true;
        Send(0, 2); // where the lesson tells the player to send it
    }

    public override void Upgrade(int point)
    {
        commands.Choose(person.battle.gameplay.points[point]);
        driver.PressPad(PadButton.North);
    }

    public override void OpenMenu(int point)
    {
        commands.Choose(person.battle.gameplay.points[point]);
        driver.PressPad(PadButton.South);
    }

    public override void Build(PointInfo.Type type) => driver.PressPad(controls.config.GetJoystickButton(type switch
    {
        PointInfo.Type.None => InputAction.UpgradeToNextLevel,
        PointInfo.Type.Smithy => InputAction.ConvertToSmithy,
        _ => InputAction.ConvertToTower,
    }, type == PointInfo.Type.None ? Mode.Default : Mode.UpgradeMenu));

    public override void Gather()
    {
        foreach (var own in person.battle.gameplay.points.FindAll(point => point.owner == person.me)) Send(own.index, 3);
    }

    public override void ReadCard()
    {
        TakeCard();
        person.Watch(2.5f);
        driver.PressPad(PadButton.East);
    }

    public override void Cast(Func<Vector2> findPlace)
    {
        TakeCard();
        for (var tries = 0; tries < 20 && findPlace() - controls.joystick.place is { magnitude: > 60 } way; tries++)
            driver.PushStick(new(way.x, -way.y), 0.05f);
        driver.PressPad(PadButton.South);
    }

    public override void GoOn() => driver.PressPad(PadButton.South);

    private void TakeCard()
    {
        driver.HoldPad(PadButton.LeftTrigger);
        driver.PressPad(PadButton.East);
        driver.ReleasePad(PadButton.LeftTrigger);
    }
}
