/*
 * Checks that the community screens can be used with the keyboard alone. One test walks from view
 * to view and collects every widget that ShownObjects.OutOfKeysReach reports. The other writes and
 * sends a post with arrow keys, Enter and Escape, using GoTo to move the focus and Focused to read
 * it. Both sign up a new player first.
 */
using Engine.Ui;

namespace Game.Tests;

/// <summary>Profiles, friends, posts and guilds without a finger or a mouse.</summary>
public sealed class CommunityKeyTests
{
    [Test]
    public void Arrow_keys_come_to_everything_that_a_finger_could_press()
    {
        using var visit = new HomeVisit();
        visit.Walk(HomeVisit.SignUp + "\n" + HomeVisit.FirstPages);
        // Each entry starts where the one before it ended, so the order matters and a new view has
        // to close what it opens or leave it to the next entry. The last line names the view that
        // is then checked.
        string[] ways =
        [
            "tap Header/Card\nuntil MyProfile/Edit",
            "tap MyProfile/Edit\nuntil ProfileView/Save",
            "tap ProfileView/ToIcon\nuntil SelectMainIcon/Submit",
            "tap ButtonClose\ntap ProfileView/ToIcons\nuntil SelectFavoriteIcons/Submit",
            "tap ButtonClose\ntap ProfileView/ToLabels\nuntil SelectLabels/Submit",
            "tap ButtonClose\ntap ButtonClose\ntap MyProfile/Phrases\nuntil Greetings/Row(Clone)",
            "tap Greetings/Row(Clone)\nuntil Phrases/Phrase(Clone)",
            "tap CloseAll\nwait 60\ntap SNSMenu/Community\nuntil CommunityPanel/Find",
            "tap CommunityPanel/Find\nuntil SearchUserView/Search",
            "tap ButtonClose\ntap CommunityPanel/Invite\nuntil FriendInviteView/Copy",
            "tap ButtonClose\ntap CommunityPanel/Guild\nuntil GuildMyGuildView/Create",
            "tap GuildMyGuildView/Search\nuntil @MAIN.TX_GUILD_NO_RECOMMENDATION",
            "tap ButtonClose\ntap GuildMyGuildView/Create\nuntil GuildCreateView/Submit",
            "tap GuildCreateView/Choose\nuntil GuildSelectIcon/EmblemCell",
            "tap GuildSelectIcon/Ok\ntap NameInput\ntype Harbour Choir\ntap ShortNameInput\ntype HC\n"
                + "tap GuildCreateView/Submit\nwait 30\ntap ButtonOk\nuntil GuildTopView/Harbour Choir",
            "tap MemberList/Write\nuntil GuildCommentInput/Save",
            "key Escape\ntap ForMembers/TimeLine\nuntil GuildTimeLinePanel/Post",
            "tap GuildTimeLinePanel/Post\nuntil TweetInput/Words",
            "key Escape\nwait 20\ntap Tabs/@MAIN.TX_MAIN_SNSVIEW_ROOT_FOLLOW\nuntil FollowPanel/Post",
        ];
        // Misses are gathered over the whole walk, so that one failure lists them for all views.
        List<string> missed = [];
        foreach (string way in ways)
        {
            // The extra frames let a view settle before its widgets are checked.
            visit.Walk(way + "\nwait 30");
            // The label is the last line of the way, such as "until MyProfile/Edit", and tells in
            // which view the widget was missed.
            missed.AddRange(ShownObjects.OutOfKeysReach().Select(o => $"{way.Split('\n')[^1]}: {ShownObjects.Describe(o)}"));
        }
        Assert.That(string.Join("\n", missed), Is.Empty);
    }

    [Test]
    public void Post_is_written_and_sent_by_keys_alone()
    {
        using var visit = new HomeVisit();
        visit.Walk(HomeVisit.SignUp + "\n" + HomeVisit.FirstPages);
        visit.Walk("tap SNSMenu/TimeLine\nuntil FollowPanel/Post\nwait 30");
        GoTo("Post", Key.Up);
        visit.Walk("key Enter\nuntil TweetInput/Words\nwait 20");
        // Goes up to Close and back down to Words, so the text field has to be reachable from
        // above as well.
        GoTo("Close", Key.Up);
        GoTo("Words", Key.Down);
        // Enter begins the input and Escape ends it. The view itself must stay open, because Post
        // is looked for in it next.
        visit.Walk("key Enter\ntype By keys!\nkey Escape");
        GoTo("Post", Key.Down);
        visit.Walk("key Enter\nuntil TimeLineView/By keys!");

        // Presses one arrow key until the named widget has the focus, at most 10 times and not at
        // all if it is there already. The limit turns an unreachable widget into a failure instead
        // of an endless loop.
        void GoTo(string name, Key key)
        {
            for (int press = 0; press < 10 && Focused() != name; press++) visit.World.Stage.Press(key);
            Assert.That(Focused(), Is.EqualTo(name));
        }
    }

    private static string Focused()
    {
        Selectable? widget = Focus.Current;
        // Without a focused widget the name is empty, which matches no target, so GoTo goes on
        // pressing.
        return widget == null ? "" : widget.Name;
    }
}
