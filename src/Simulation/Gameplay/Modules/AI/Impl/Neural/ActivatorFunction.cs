namespace KX.NN;

/// <summary>How a cell of a network turns its sum into what it says.</summary>
public enum ActivatorFunction
{
    Sig,
    Tanh,
    ReLU,
}
