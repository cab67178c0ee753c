using KX;
using Stage.Testing;
using Stage.Windows.Components;
using VL2.Events.Places;

namespace Game.Tests.Events;

public class PlaceTests
{
    /// <summary>A window that stands still isn't drawn again, so its land has to rest most of the time.</summary>
    [Fact]
    public void EachPlaceMovesInABreezeAndRestsAfterIt()
    {
        var pictures = GameContent.Load();
        foreach (var picture in pictures.FindAll().Where(id => id.name!.StartsWith("event/", StringComparison.Ordinal)))
        {
            var driver = new Driver(320, 180);
            var land = driver.stage.root.Add(new EventLand { picture = picture, size = driver.stage.root.size });
            land.KeepClearOf(new Group());
            var calm = Look(0.5f);
            Assert.False(calm == Look(2), $"Nothing moves at {picture}");
            var after = Look(5);
            Assert.True(after == Look(2), $"{picture} doesn't rest");

            string Look(float seconds)
            {
                driver.Run(seconds);
                using var seen = driver.Draw(pictures);
                return Convert.ToHexString(System.Security.Cryptography.SHA256.HashData(seen.Bytes));
            }
        }
    }

    /// <summary>Two boards, one on the left and one below, as on most pages.</summary>
    [Theory]
    [InlineData(400, 400)]
    [InlineData(200, 200)]
    public void WhatHappensThereIsAsLargeAsBoardsAllow(float belowFrom, float height)
    {
        List<Rect> boards = [new(0, 0, 500, 720), new(0, belowFrom, 1280, 720)];
        var place = FreeRoom.Find(new(0, 0, 1280, 720), boards, shape: new(100, 100), most: new(600, 600));
        Assert.DoesNotContain(boards, place.Overlaps);
        Assert.Equal(height, place.height, 1);
    }
}
