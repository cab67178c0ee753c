using VL2.Gameplay.Modules;

namespace KX.NN;

/// <summary>A small neural network that gives the same results on every machine.</summary>
public sealed class Neural
{
    private readonly LayerT[] layers;
    private readonly Vector[] deltas;
    private readonly ActivatorFunction activatorFunction;

    /// <param name="layers">The number of neurons in each layer, from the input to the output.</param>
    /// <param name="seed">The seed for the random initial weights.</param>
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

    /// <summary>The weights: one matrix for each pair of successive layers, with a row for each neuron of the later layer.</summary>
    public Matrix[] weights { get; }

    /// <returns>The output, which is overwritten by the next call.</returns>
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

    /// <summary>Calculates, after a forward pass, how much each neuron has contributed to the error.</summary>
    /// <param name="error">Half of the squared error of the network's output.</param>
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

    /// <summary>Adjusts the weights by the result of <see cref="Backward"/>.</summary>
    public void UpdateWeights(float alpha)
    {
        for (var i = 0; i < layers.Length; i++)
            for (var j = 0; j < deltas[i].n; j++)
                for (var k = 0; k < layers[i].input.n; k++) weights[i][j, k] -= deltas[i][j] * alpha * layers[i].input[k];
    }

    /// <summary>Trains with all examples repeatedly, until the error of the last example is small enough or all epochs are over.</summary>
    /// <param name="eps">The maximum error of the last example.</param>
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

        /// <summary>The derivative of each neuron's activation function.</summary>
        public readonly Vector df = new(outputs);
    }
}

/// <summary>One value for each neuron of a layer.</summary>
public readonly struct Vector(float[] values)
{
    public readonly float[] v = values;

    public Vector(int length) : this(new float[length])
    {
    }

    public int n => v.Length;

    public ref float this[int i] => ref v[i];
}

/// <summary>The activation function of the neurons.</summary>
public enum ActivatorFunction
{
    Sig,
    Tanh,
    ReLU,
}
