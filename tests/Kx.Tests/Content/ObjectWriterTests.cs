/*
 * Checks the text that a whole object becomes: ObjectWriter turns it into data nodes, and
 * DataFormatter lays these out as lines. One toy box holds the special cases side by side, such as
 * nested objects, a derived class, short forms and long values. Members that equal those of a new
 * object are left out, so the initializers of the classes below are part of the test.
 */
using KX;
using KX.Content;
using KX.Content.Data;
using KX.Engine;

namespace Kx.Tests.Content;

public class ObjectWriterTests
{
    [Fact]
    public void ObjectsAreWrittenInReadableForm()
    {
        // The member isOpen stays at its default and is missing from the text, while lid is
        // written as null because its default is "wood".
        var box = new ToyBox
        {
            label = "Кубики \"A\"",
            lid = null,
            price = new(12, "toy-price"),
            toys =
            [
                new Toy { name = "car", colors = Colors.Red | Colors.Blue, way = [.. Enumerable.Range(0, 40).Select(i => new Vector2(i, -0.5f))] },
                new Ball { name = "ball", color = new(1, 0, 0, 0.2f), bounce = new(new(0, 1), new(0.5f, 0)) },
                new Toy(),
            ],
            weights = [new Weight { full = 3, empty = 3 }, new Weight { full = 3 }],
            shelf = new Shelf
            {
                width = 2,
                note = "This one stands in the corner behind the door, where nobody ever looks, and it holds whatever has lost its place since somebody last tidied up here", place = new(1, 2),
            },
            picture = "toy/box",
        };
        // Even 40 points stay on one line with their toy, whereas the shelf with its long note
        // gets a line for each member.
        var way = string.Join(", ", Enumerable.Range(0, 40).Select(i => $"[{i}, -0.5]"));
        Assert.Equal($$"""
            {
              "label": "Кубики \"A\"",
              "lid": null,
              "price": { "key": "toy-price", "value": 12 },
              "toys": [
                { "name": "car", "colors": "Red, Blue", "way": [{{way}}] },
                { "class": "Ball", "name": "ball", "color": "#ff000033", "bounce": [[0, 1], [0.5, 0]] },
                {}
              ],
              "weights": [3, { "full": 3 }],

              "shelf": {
                "width": 2,
                "note": "This one stands in the corner behind the door, where nobody ever looks, and it holds whatever has lost its place since somebody last tidied up here",
                "place": [1, 2]
              },

              "picture": "toy/box"
            }

            """, DataFormatter.Write(new ObjectWriter(_ => null).WriteObject(box, typeof(ToyBox))));
    }

    private sealed class ToyBox
    {
        public string label = "";
        public string? lid = "wood";
        public OverridableInt price = 5;
        public Toy[] toys = [];
        public List<Weight> weights = [];
        public Shelf shelf = new();
        public PictureId picture;
        public bool isOpen = true;
    }

    private class Toy
    {
        public string name = "";
        public Colors colors;
        public Vector2[] way = [];
    }

    /// <summary>
    /// The list is declared as Toy[], so the text needs "class" to tell that this item is a Ball.
    /// </summary>
    private sealed class Ball : Toy
    {
        /// <summary>
        /// The test color becomes #ff000033, since the alpha of 0.2 is 51 of 255, or 33 in
        /// hexadecimal.
        /// </summary>
        public Color? color;
        public Curve? bounce;
    }

    /// <summary>
    /// If both members are equal, one number stands for them, as 3 does for 3 and 3. With empty at
    /// 0, the object form is used and empty is left out.
    /// </summary>
    [ShortForm(nameof(full), nameof(empty))]
    private sealed class Weight
    {
        public int full;
        public int empty;
    }

    private sealed class Shelf
    {
        public float width = 1;
        public string note = "";
        public Vector2Int place;
    }

    [Flags]
    private enum Colors
    {
        Red = 1,
        Blue = 2,
    }
}
