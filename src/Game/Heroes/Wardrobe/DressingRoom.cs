using KX;
using KX.Content;
using Stage.Windows;
using VL2.Views;

namespace VL2.Heroes;

/// <summary>Where heroes try on how they could look. They see it in a mirror, too.</summary>
internal sealed class DressingRoom : IndoorLand
{
    private readonly Mirror mirror;

    public DressingRoom(WindowObject free) : base(free) => mirror = Place(new Mirror { position = new(604, 384) });

    /// <summary>What the hero wears.</summary>
    public PictureId look { set => mirror.look = value; }

    protected override PictureId picture => "wardrobe/room";
    protected override Rect heart => new(580, 350, 840, 580);
    protected override float floorLine => 776;
    protected override Color wall { get; } = Color.Parse("#7fa39b");
    protected override Color floor { get; } = Color.Parse("#a8774a");
}
