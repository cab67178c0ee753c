using VL2.Gameplay.Modules;

namespace KX.NN;

/// <summary>
/// A small network: each of its cells adds up what all cells of the level before say, weighted by what it has learned. It comes to the same
/// result on every machine.
/// </summary>
public sealed class Neural
{
    private readonly LayerT[] layers;
    private readonly Vector[] deltas;
    private readonly ActivatorFunction activatorFunction;

    /// <param name="layers">How many cells each level has: first those that are told something, last those that answer.</param>
    /// <param name="seed">Leads the chance by which a network guesses that has learned nothing yet.</param>
    public Neural(int[] layers, long seed, ActivatorFunction activatorFunction)
    {
        this.activatorFunction = activatorFunction;
        var chance = new RandomGenerator(seed);
        var count = int.Max(0, layers.Length - 1);
        weights = new Matrix[count];
        deltas = new Vector[count];
        this.layers = new LayerT[count];
        for (var i = 0; i < count; i++)
        {
            this.layers[i] = new(layers[i], layers[i + 1]);
            deltas[i] = new(layers[i + 1]);
            weights[i] = new(layers[i + 1], layers[i]);
            for (var j = 0; j < weights[i].v.Length; j++) weights[i].v[j] = (float)chance.NextDouble() - 0.5f;
        }
    }

    /// <summary>What the network has learned: for each step from one level to the next, a row for each cell of the later one.</summary>
    public Matrix[] weights { get; }

    /// <returns>The answer, which lasts until the next question.</returns>
    public Vector Forward(Vector input)
    {
        for (var i = 0; i < layers.Length; i++)
        {
            var layer = layers[i];
            Array.Copy((i == 0 ? input : layers[i - 1].activator).v, layer.input.v, layer.input.n);
            for (var j = 0; j < layer.activator.n; j++)
            {
                var sum = 0f;
                for (var k = 0; k < layer.input.n; k++) sum += weights[i][j, k] * layer.input[k];
                (layer.activator[j], layer.df[j]) = Activate(sum);
            }
        }
        return layers[^1].activator;
    }

    /// <summary>Finds out, after an answer, which cells have made it differ from the wanted one.</summary>
    /// <param name="error">How far the answer was off.</param>
    public void Backward(Vector output, ref float error)
    {
        error = 0;
        var last = layers[^1];
        for (var i = 0; i < output.n; i++)
        {
            var difference = last.activator[i] - output[i];
            deltas[^1][i] = difference * last.df[i];
            error += 0.5f * difference * difference;
        }
        for (var i = layers.Length - 1; i > 0; i--)
        {
            for (var j = 0; j < layers[i].input.n; j++)
            {
                var sum = 0f;
                for (var k = 0; k < deltas[i].n; k++) sum += weights[i][k, j] * deltas[i][k];
                deltas[i - 1][j] = sum * layers[i - 1].df[j];
            }
        }
    }

    /// <summary>Learns a little of what <see cref="Backward"/> has found.</summary>
    public void UpdateWeights(float alpha)
    {
        for (var i = 0; i < layers.Length; i++)
            for (var j = 0; j < deltas[i].n; j++)
                for (var k = 0; k < layers[i].input.n; k++) weights[i][j, k] -= deltas[i][j] * alpha * layers[i].input[k];
    }

    /// <summary>Goes through all examples again and again, until the last one is answered well enough.</summary>
    /// <param name="eps">How far off the last answer may be.</param>
    public void Train(Vector[] input, Vector[] results, float alpha, float eps, int epochs)
    {
        var (epoch, error) = (0, 0f);
        do
        {
            for (var k = 0; k < input.Length; k++)
            {
                Forward(input[k]);
                Backward(results[k], ref error);
                UpdateWeights(alpha);
            }
        }
        while (++epoch < epochs && error > eps);
    }

    private (float value, float slope) Activate(float sum)
    {
        switch (activatorFunction)
        {
            case ActivatorFunction.Sig:
                var part = 1 / (Arithmetic.Exp(-sum) + 1);
                return (part, part * (1 - part));
            case ActivatorFunction.Tanh:
                var tangent = 1 - 2 / (Arithmetic.Exp(2 * sum) + 1);
                return (tangent, 1 - tangent * tangent);
            case ActivatorFunction.ReLU: return sum > 0 ? (sum, 1) : (0, 0);
            default: throw new ArgumentOutOfRangeException(nameof(activatorFunction), activatorFunction, null);
        }
    }

    /// <param name="n">Rows.</param>
    /// <param name="m">Columns.</param>
    public readonly struct Matrix(int n, int m)
    {
        public readonly float[] v = new float[n * m];

        public ref float this[int i, int j] => ref v[i * m + j];
    }

    private readonly struct LayerT(int inputs, int outputs)
    {
        public readonly Vector input = new(inputs);
        public readonly Vector activator = new(outputs);

        /// <summary>How much each answer would change with its sum.</summary>
        public readonly Vector df = new(outputs);
    }
}

/// <summary>What a network is told, or answers.</summary>
public readonly struct Vector(float[] values)
{
    public readonly float[] v = values;

    public Vector(int length) : this(new float[length])
    {
    }

    public int n => v.Length;

    public ref float this[int i] => ref v[i];
}

/// <summary>How a cell of a network turns its sum into what it says.</summary>
public enum ActivatorFunction
{
    Sig,
    Tanh,
    ReLU,
}
