/*
 * Puts two views of one MemoryStore, people and peopleElsewhere, side by side like two servers,
 * with NearServers objects that share a list. Each test has the other side store avatar 2 at an
 * awkward moment, in the middle of a read or right after a local save, and then expects Faces.Find
 * to return 2.
 */
using Server.People;
using Server.Social;
using Server.Store;
using Server.Tests.Machines;

namespace Server.Tests.Social;

/// <summary>Two servers save the same player at almost the same moment. Whatever arrives first, the older data must not win.</summary>
public sealed class FacesTests
{
    private const int Latest = 2;

    private readonly MemoryStore store = new();
    private readonly NearServers otherServers;
    private readonly Everybody people, peopleElsewhere;
    private readonly long ann;

    public FacesTests()
    {
        var all = new List<NearServers>();
        (otherServers, people, peopleElsewhere) = (new(all), new(store, TimeProvider.System), new(store, TimeProvider.System));
        ann = people.Admit("key", "token").Result.id;
        // Nobody keeps this instance, as it is created for what its constructor sets up on the
        // other side.
        _ = new Faces(store, peopleElsewhere, new NearServers(all));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void SomebodySavedElsewhereWhileTheyAreReadIsReadAnew(bool isCutOff)
    {
        var faces = new Faces(store, people, otherServers);
        store.comeback = () =>
        {
            // Resets the hook first, since the save below uses the same store and could run it
            // again.
            store.comeback = () => Task.CompletedTask;
            if (isCutOff) SaveUnheard();
            else SaveElsewhere();
            return Task.CompletedTask;
        };
        // This read may still return the older avatar, so its result is ignored. The next one must
        // not.
        faces.Find(ann);
        Assert.Equal(Latest, faces.Find(ann)!.avatar);
    }

    [Fact]
    public async Task WhatWasSavedHereBeforeIsNotTakenForTheLatest()
    {
        people.Saved += _ => SaveElsewhere();
        var faces = new Faces(store, people, otherServers);
        // Stores 1 here, whereupon the Saved handler stores 2 elsewhere before the test goes on.
        await people.Change(ann, person => person.avatar = Latest - 1);
        Assert.Equal(Latest, faces.Find(ann)!.avatar);
    }

    private void SaveElsewhere()
    {
        peopleElsewhere.Change(ann, person => person.avatar = Latest).Wait();
        otherServers.WaitForAll();
    }

    private void SaveUnheard()
    {
        // Saves through an Everybody that has no Faces, so otherServers has only the cut
        // connection as a hint.
        new Everybody(store, TimeProvider.System).Change(ann, person => person.avatar = Latest).Wait();
        otherServers.BeCutOff();
        otherServers.WaitForAll();
    }
}
