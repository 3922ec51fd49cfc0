/*
 * Feeds short scripts to StoryScript and looks at the two things that come of it: the mistakes it
 * reports and the commands it makes. Both tests put the same valid beginning before their own
 * lines, so that a script fails or succeeds by those lines alone.
 */
namespace Vandrix.ContentTool.Tests.Makers;

/// <summary>What the content tool says about a story that would not work.</summary>
public sealed class StoryScriptTests
{
    private const string Beginning = "cast ann Ann\n  安\nscene quay\nstart\n";

    [TestCase("ann Hello.\n", "5: a text has its English wording")]
    [TestCase("> Where to?\n  去哪？\nchoose Left / Right > left right\n  左 / 右\nlabel left\n", "7: there is no label \"right\"")]
    [TestCase("choose Left / Right > left right\n  左 / 右\nlabel left\n> Left.\n  左。\nlabel right\n", "10: the branch above runs on")]
    [TestCase("again\n> Nobody reads this.\n  沒有人讀到。\n", "6: the story never comes here")]
    [TestCase("bob Hello.\n  你好。\n", "5: no \"bob\"")]
    [TestCase("left bob glad\n", "5: nobody of the cast is called \"bob\"")]
    [TestCase("fade in purple\n", "5: a fade knows")]
    public void A_mistake_is_named_with_its_line(string lines, string mistake)
    {
        // One matching mistake is enough, and only its beginning is compared, so a case may cause
        // others as well.
        var mistakes = new Mistakes();
        _ = new StoryScript("stories/LoveVandrix09.txt", Beginning + lines, mistakes);
        Assert.That(mistakes.All.ConvertAll(static m => $"{m.Line}: {m.Text}"), Has.Some.StartsWith(mistake));
    }

    [Test]
    public void Commands_are_numbered_in_the_order_of_the_lines()
    {
        var mistakes = new Mistakes();
        var story = new StoryScript(
            "stories/LoveVandrix09.txt",
            Beginning + "left ann glad\nann *0.5 Stay?\n  留下？\nchoose Yes / No > yes yes\n  好 / 不\nlabel yes\nforget a,b if c\n",
            mistakes);
        // CollectInOrder brings the commands into one list by their index, which has to run from 0
        // to 6 without a gap.
        List<KyMasterDataLoveVandrixRecord> commands = [];
        story.Commands.CollectInOrder(commands);
        Assert.That(mistakes.All, Is.Empty);
        Assert.That(commands.ConvertAll(static c => (c.Index(), c.CommandId())),
            Is.EqualTo(new[] { (0, 1004), (1, 1006), (2, 1002), (3, 1001), (4, 1009), (5, 1010), (6, 1011) }));
        // The rate comes from *0.5 in her own line, the target from the line before it, which put
        // her on the left.
        Assert.That((story.Commands.messageRecordList[0].target, story.Commands.messageRecordList[0].speedRate), Is.EqualTo((1, 0.5f)),
            "she stands on the left");
    }
}
