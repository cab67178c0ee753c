/*
 * Fixes the byte layout of ByteSerializer and its behaviour when data runs out. Record and Part
 * each list their fields once, in a private Fill that both Serialize and Deserialize call, so
 * writing and reading cannot differ in order. The buffer decides the direction: it either takes
 * the value behind each ref or stores a new one there.
 */
using KX;
using VL2.Serialization;

namespace Simulation.Tests.Serialization;

public class ByteSerializerTests
{
    [Fact]
    public void ARecordComesBackAsItWasWritten()
    {
        var written = new Record
        {
            count = 7, speed = 1.5f, ready = true, place = new(2, 3), day = DayOfWeek.Wednesday,
            parts = [new() { weight = 9 }, new() { heavy = true }], numbers = [5, -1]
        };
        var bytes = Bytes(written);
        // Numbers are little-endian, the bool takes one byte and the enum four. Each list begins
        // with its count, and a Part takes five bytes. There are no names or markers in between,
        // so the order of the fields is the format.
        Assert.Equal("07000000" + "0000C03F" + "01" + "0000004000004040" + "03000000"
            + "02000000" + "0009000000" + "0100000000" + "02000000" + "05000000FFFFFFFF", System.Convert.ToHexString(bytes));

        var buffer = new ByteSerializer.FIFOBuffer();
        buffer.SetBytes(bytes);
        var read = new Record();
        read.Deserialize(buffer);
        // The counter shows that reading used up all bytes; writing the result again then covers
        // the fields not compared one by one.
        Assert.Equal(bytes.Length, buffer.counter);
        Assert.Equal(DayOfWeek.Wednesday, read.day);
        Assert.Equal([5, -1], read.numbers);
        Assert.Equal(bytes, Bytes(read));
    }

    /// <summary>
    /// In turn: half a count, a count of 2 with one number, a count of -1, and the largest int with
    /// one number.
    /// </summary>
    [Theory]
    [InlineData("0000")]
    [InlineData("0200000005000000")]
    [InlineData("FFFFFFFF")]
    [InlineData("FFFFFF7F00000000")]
    public void BytesThatEndTooEarlyAreAnError(string bytes)
    {
        var buffer = new ByteSerializer.FIFOBuffer();
        buffer.SetBytes(System.Convert.FromHexString(bytes));
        List<int> numbers = [];
        Assert.ThrowsAny<ArgumentException>(() => buffer.FillValType(ref numbers));
    }

    private static byte[] Bytes(Record record)
    {
        var buffer = new ByteSerializer.FIFOBuffer();
        record.Serialize(buffer);
        return buffer.GetBytes()!;
    }

    private class Record : ByteSerializer
    {
        public int count;
        public float speed;
        public bool ready;
        public Vector2 place;
        public DayOfWeek day;
        public List<Part> parts = [];
        public List<int> numbers = [];

        public override IFIFOBuffer Serialize(IFIFOBuffer? buffer = null) => Fill(base.Serialize(buffer));
        public override IFIFOBuffer? Deserialize(IFIFOBuffer? buffer) => Fill(base.Deserialize(buffer)!);

        /// <summary>
        /// Changing the order or the type of a field here changes the bytes that the test above
        /// expects.
        /// </summary>
        private IFIFOBuffer Fill(IFIFOBuffer buffer) => buffer.Fill(ref count).Fill(ref speed).Fill(ref ready)
            .Fill(ref place).Fill(ref day).FillRefType(ref parts).FillValType(ref numbers);
    }

    private class Part : ByteSerializer
    {
        public bool heavy;
        public int weight;

        public override IFIFOBuffer Serialize(IFIFOBuffer? buffer = null) => Fill(base.Serialize(buffer));
        public override IFIFOBuffer? Deserialize(IFIFOBuffer? buffer) => Fill(base.Deserialize(buffer)!);

        private IFIFOBuffer Fill(IFIFOBuffer buffer) => buffer.Fill(ref heavy).Fill(ref weight);
    }
}
