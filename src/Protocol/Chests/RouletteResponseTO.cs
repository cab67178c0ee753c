namespace VL2.ServerApi;

/// <summary>Roulette state: the cargoes on the wheel.</summary>
public sealed class RouletteResponseTO : ModelTO
{
    public CargoTO[]? cargoes;
}
