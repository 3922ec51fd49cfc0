/*
 * Checks what ObservableUserData holds of the player, how it is replaced or dropped, and when
 * CacheData.Load asks the server. The data is static, so End clears it before the stage is
 * disposed. Begin adds a KyGameStatus component, because the current user is also read from there.
 * In the loading test the answers are signals fired by hand, which lets them arrive late, out of
 * order or as an error.
 */
using System.Reactive;
using Main.CacheData;

namespace Game.Tests;

/// <summary>What the game keeps of the player.</summary>
public sealed class UserDataTests
{
    private Stage _stage = null!;
    private KyGameStatus _status = null!;

    [SetUp]
    public void Begin()
    {
        _stage = new Stage();
        _status = new SceneObject("Status").AddComponent<KyGameStatus>();
    }

    [TearDown]
    public void End()
    {
        ObservableUserData.Clear();
        _stage.Dispose();
    }

    private static structure.User User(int id) => new() { userId = id };

    [Test]
    public void Record_of_a_battle_is_taken_over_once()
    {
        ObservableUserData.User = User(1);
        // With nothing prepared, AdaptUser returns false and leaves the current user alone.
        Assert.That((ObservableUserData.AdaptUser(null), ObservableUserData.User!.userId), Is.EqualTo((false, 1)));
        structure.User staged = User(1);
        // A prepared user waits aside until AdaptUser makes that same object the current one. It
        // is used up by this, so the second call returns false.
        ObservableUserData.PrepareUser(staged);
        Assert.That((ObservableUserData.AdaptUser(null), ObservableUserData.AdaptUser(null)), Is.EqualTo((true, false)));
        Assert.That(ObservableUserData.User, Is.SameAs(staged));
        Assert.That(_status.user, Is.SameAs(staged));
        _status.lobbyRoom = new KyGameStatus.LobbyRoom { hostUserId = 1 };
        Assert.That(_status.lobbyRoom.IsHostUser());
    }

    [Test]
    public void Nothing_of_a_player_reaches_the_next_one()
    {
        ObservableUserData.User = User(1);
        ObservableUserData.FollowId.Add(5);
        ObservableUserData.JoinedChatRoom = new message.ResCheckJoinedChatRoom();
        Main.InviteComebackCampaign.CachedCharacterCode = "1";
        // Clear has to drop the prepared user too, or a later AdaptUser would bring the former
        // player back.
        ObservableUserData.PrepareUser(User(1));
        ObservableUserData.Clear();
        Assert.That(
            (ObservableUserData.User, _status.user, ObservableUserData.AdaptUser(null)),
            Is.EqualTo(((structure.User?)null, (structure.User?)null, false)));
        // The same id logs in again after Clear and finds its caches kept. They are emptied only
        // when a different id follows.
        ObservableUserData.User = User(1);
        Assert.That((ObservableUserData.FollowId.Count(), ObservableUserData.JoinedChatRoom is null), Is.EqualTo((1, false)));
        Assert.That(Main.InviteComebackCampaign.IsCachedCharacterCode);
        ObservableUserData.User = User(2);
        Assert.That((ObservableUserData.FollowId.Count(), ObservableUserData.JoinedChatRoom is null), Is.EqualTo((0, true)));
        Assert.That(Main.InviteComebackCampaign.IsCachedCharacterCode, Is.False, "it would call friends back for the former player");
    }

    [Test]
    public void Records_are_copied_field_by_field()
    {
        structure.User from = User(3), to = User(4);
        ObservableUserData.copyFields(typeof(structure.User), from, to);
        // Added after the copy and still seen in the target: the list itself is shared, not
        // duplicated.
        from.guildList.Add(new structure.Guild());
        Assert.That((to.userId, to.guildList.Count), Is.EqualTo((3, 1)));
    }

    [Test]
    public void Server_is_asked_only_for_what_is_missing_or_wanted_fresh()
    {
        var cache = new CacheData<int, int>(static id => id);
        var answers = new List<Signal<List<int>>>();
        // Each call adds one signal, so answers.Count is the number of requests made so far.
        IObservable<List<int>> Ask()
        {
            answers.Add(new Signal<List<int>>());
            return answers[^1];
        }

        var heard = new List<string>();
        IDisposable Load(bool useCache, bool isOutdated = false) =>
            cache.Load(useCache, Ask, static ids => ids, () => isOutdated)
                .Subscribe(_ => heard.Add($"{cache.Count()}"), e => heard.Add(e.Message), () => heard.Add("end"));

        // The first request is still open when the second load comes, and an empty cache cannot
        // answer it, so both ask.
        Load(true);
        Load(true).Dispose();
        Assert.That((answers.Count, heard.Count), Is.EqualTo((2, 0)));
        answers[1].OnNext([1, 2]);                      // kept, although nobody listens any more
        Assert.That((cache.Count(), heard.Count), Is.EqualTo((2, 0)));
        // The late answer replaces 1 and 2 by 3, hence "1 end". The next load takes this from the
        // cache without a third request.
        answers[0].OnNext([3]);
        Load(true);
        Assert.That((answers.Count, string.Join(" ", heard)), Is.EqualTo((2, "1 end 1 end")));
        heard.Clear();
        // Both loads ask although the cache is filled: one refuses the cache, the other calls it
        // outdated.
        Load(false);
        Load(true, isOutdated: true);
        DateTime last = cache.LastUpdate;
        // Only the third request fails, and the fourth stays open. The failure reaches its
        // listener, while record 3 and the time of the last update remain.
        answers[2].OnError(new InvalidOperationException("no answer"));
        Assert.That((answers.Count, cache.Get(3), cache.LastUpdate, string.Join(" ", heard)), Is.EqualTo((4, 3, last, "no answer")));
    }
}
