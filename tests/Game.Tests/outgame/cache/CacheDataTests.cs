/*
 * Checks how CacheData stores records in order and finds them by a key taken from each record. One
 * test follows a single cache through adding, replacing, removing and clearing, so its steps build
 * on each other. The other covers a cache without a key selector and one whose key is a pair.
 */
using Main.CacheData;

namespace Game.Tests;

/// <summary>Records of one kind, listed and found by their keys.</summary>
public sealed class CacheDataTests
{
    private sealed record Card(int Id, string Name);

    private static string Names(CacheData<int, Card> cache) => string.Concat(cache.List().Select(static card => card.Name));

    [Test]
    public void Last_record_of_a_key_is_found_and_replacing_it_leaves_one()
    {
        var cache = new CacheData<int, Card>(static card => card.Id);
        cache.AddAll([new(1, "a"), new(2, "b"), new(1, "c")]);
        // AddAll keeps both records of key 1, hence a count of 3 for two keys, and Get returns the
        // later one.
        Assert.That((cache.Count(), cache.Get(1)!.Name, cache.Get(3)), Is.EqualTo((3, "c", (Card?)null)));
        List<Card> before = cache.List();
        // Put returns the record that it replaces, or null for a new key. From a, b, c the new d
        // takes the place of a, c goes, and e is appended: "dbe". The list handed out before is
        // emptied, so a caller must not hold on to it across a change.
        Assert.That((cache.Put(new Card(1, "d"))!.Name, cache.Put(new Card(3, "e"))), Is.EqualTo(("c", (Card?)null)));
        Assert.That((Names(cache), before.Count), Is.EqualTo(("dbe", 0)));
        Assert.That((cache.Remove(2)!.Name, cache.Remove(2)), Is.EqualTo(("b", (Card?)null)));
        Assert.That(Names(cache), Is.EqualTo("de"));
        List<Card> list = cache.List();
        // A value far from the default shows that Clear resets the time as well.
        cache.LastUpdate = DateTime.MaxValue;
        cache.Clear();
        Assert.That(
            (list.Count, ReferenceEquals(list, cache.List()), cache.Get(1), cache.LastUpdate),
            Is.EqualTo((0, true, (Card?)null, DateTime.MinValue)));
    }

    [Test]
    public void Records_without_keys_and_with_two_keys()
    {
        var listed = new CacheData<int, Card>(null);
        listed.AddAll([new(1, "a")]);
        Assert.That((listed.Count(), listed.Get(1)), Is.EqualTo((1, (Card?)null)));
        var paired = new CacheData<(int, string), Card>(
            ObservableUserData.KeySelector<Card, (int, string), int, string>(static card => card.Id, static card => card.Name));
        paired.Add(new Card(1, "a"));
        // The key is the id followed by the name. Asking with the two swapped finds nothing and
        // does not throw.
        Assert.That((paired.Get(1, "a")!.Name, paired.Get(1, "b"), paired.Get("a", 1)), Is.EqualTo(("a", (Card?)null, (Card?)null)));
    }
}
