/*
 * Checks what players can do with built stages, from saving a draft to publishing, finding,
 * keeping, playing on and posting about a stage. Uploads go in as HTTP packets: FileOf packs
 * pieces into a file, Publish wraps it in a request, and Put sends that and hands back the result
 * code. The other requests go through the test clients, and downloads are plain GET calls to the
 * same Answer method. A test mostly publishes first, reads the new id from the builder's own list,
 * which has the newest stage first, and then lets other players act on it.
 */
using System.Text;
using common;
using httpmessage;
using message;
using packet;
using Protocol;
using Servers.Game;
using Servers.Http;
using Servers.Relay;

namespace Servers.Tests;

/// <summary>The stages that players build: their drafts, and those that they publish.</summary>
public sealed class StageTests : ServerFixture
{
    private const string Device = "0123456789abcdef0123456789abcdef";

    /// <summary>
    /// Ids of pieces by the part they play here. A file passes with one Blue, one Red and a Land;
    /// Eraser and Unknown are ids that no published stage may hold.
    /// </summary>
    private const int Block = 1, Land = 400, Blue = 500, Red = 501, Eraser = 900, Unknown = 12345;

    /// <summary>
    /// A small stage that keeps the rules, for tests that do not care what is in it. Downloads are
    /// compared with it byte by byte, so nothing may write to the array.
    /// </summary>
    private static readonly byte[] s_file = FileOf(Block, Land, Blue, Red);

    private int _lastRequest;

    /// <summary>
    /// Sends the request as the bytes of a whole packet, with the player's id and ticket and a
    /// request number that no earlier upload had. A refusal comes back as a code in the header and
    /// is not thrown, so callers have to compare the result.
    /// </summary>
    private httppacket.Result Put(TestClient player, IMessage<httppacket.HttpRpc> request)
    {
        byte[] body = TestClient.Encode(new httppacket.HttpPacket
        {
            header = new httppacket.HttpHeader { userId = player.UserId, ticket = player.Ticket, requestId = ++_lastRequest },
            rpc = httppacket.HttpRpc.Of(request),
        });
        return TestClient.Decode<httppacket.HttpPacket>(Servers.Game.Answer(new HttpCall("PUT", GameServer.HttpPath, body)).Body).header!.result;
    }

    /// <summary>
    /// Sets the pieces in a row along x and starts again at 0 after 100 of them, so even a file of
    /// 20,000 pieces is never refused for lying too far out.
    /// </summary>
    private static byte[] FileOf(params int[] pieces) => FileOf([.. pieces.Select(static (id, i) => (id, new GridPos(i % 100, 0, 0)))]);

    private static byte[] FileOf((int Id, GridPos Place)[] pieces) => KyStageMakerUtility.EncryptAndCompress(
        KyStageMakerUtility.StageSaveDataToByteArray(new KyStageMakerStageSaveData
        {
            stageItem = [.. pieces.Select(static piece => new KyStageMakerStageSaveData_StageItem { stageItemMastId = piece.Id, gpos = piece.Place })],
        }))!;

    private httppacket.Result Publish(TestClient player, string name, bool isPublic = true, params int[] tags) =>
        Publish(player, name, s_file, isPublic, null, tags);

    private httppacket.Result Publish(
        TestClient player, string name, byte[] file, bool isPublic = true, byte[]? banner = null, params int[] tags)
    {
        // The checksum is taken over the packed file, just as it is sent. The builder given here
        // is false on purpose: the server has to put in the id of the player who publishes, which
        // the search test checks.
        var info = new StageMakerStageInfo { stageName = name, crc = KyStageMakerUtility.ByteArrayToMd5String(file), createUserId = 1 };
        info.tags.AddRange(tags);
        return Put(player, new ReqPublishCustomStage
        {
            publishCustomStageInfo = new PublishCustomStageInfo { stageInfo = info },
            publishCustomStageData = file,
            publishCustomStageBanner = banner,
            publishFlg = isPublic ? 1 : 0,
        });
    }

    [Test]
    public void A_stage_that_breaks_the_rules_is_not_published()
    {
        TestClient mira = Player();
        (int, GridPos)[] playable = [(Blue, default), (Red, new GridPos(20, 0, 0)), (Land, new GridPos(0, 0, 20))];
        // Each file breaks the rule that its key names, and the key is shown when an assertion
        // fails. int.MinValue is the hardest place to judge, because its absolute value does not
        // fit into an int, so a check that negates it goes wrong. The last file holds 64 MiB of
        // equal bytes, which pack into very little.
        var refused = new Dictionary<string, byte[]>
        {
            ["no start"] = FileOf(Block, Land, Blue),
            ["two starts"] = FileOf(Block, Land, Blue, Red, Red),
            ["no land"] = FileOf(Block, Blue, Red),
            ["eight lands"] = FileOf([Blue, Red, .. Enumerable.Repeat(Land, 8)]),
            ["a piece that nobody has"] = FileOf(Land, Blue, Red, Unknown),
            ["a tool"] = FileOf(Land, Blue, Red, Eraser),
            ["too far out"] = FileOf([.. playable, (Block, new GridPos(0, int.MinValue, 0))]),
            ["too many pieces"] = FileOf([Blue, Red, Land, .. Enumerable.Repeat(Block, 20_000)]),
            ["unpacks without end"] = KyStageMakerUtility.EncryptAndCompress(new byte[64 << 20])!,
        };
        foreach ((string what, byte[] file) in refused)
            Assert.That(Publish(mira, "Pier", file), Is.EqualTo(httppacket.Result.ERROR_BAD_PARAMERTER), what);
        // The same pieces as in "too far out", with the Block at a height of 100, are accepted; so
        // it was the place that was refused, and not the rest of the file.
        Assert.That(Publish(mira, "Pier", FileOf([.. playable, (Block, new GridPos(0, 100, 0))])), Is.EqualTo(httppacket.Result.SUCCESS));
    }

    /// <summary>Whoever reads it all before he counts takes seconds and a gigabyte, and everybody else waits.</summary>
    [Test]
    public void A_small_file_of_ten_million_pieces_is_refused_unread()
    {
        TestClient mira = Player();
        // Takes the same way once before anything is measured, so that what is allocated on first
        // use alone does not count.
        Publish(mira, "Pier");
        byte[] json = Encoding.ASCII.GetBytes("{\"stageItem\":[" + string.Join(',', Enumerable.Repeat("{}", 10_000_000)) + "]}");
        byte[] file = KyStageMakerUtility.EncryptAndCompress(json)!;
        Assert.That(file, Has.Length.LessThan(1 << 20));
        // Counts what this thread allocates, so work handed to another thread would escape it. The
        // text is about 30 million bytes long when unpacked, and the bound is 20 MiB with the
        // sending of the request included; so a server that unpacks it whole into memory fails
        // here.
        long before = GC.GetAllocatedBytesForCurrentThread();
        Assert.That(Publish(mira, "Pier", file), Is.EqualTo(httppacket.Result.ERROR_BAD_PARAMERTER));
        Assert.That(GC.GetAllocatedBytesForCurrentThread() - before, Is.LessThan(20 << 20));
    }

    /// <summary>Whoever sees it in a list would unpack it.</summary>
    [TestCase(900, 180, true)]
    [TestCase(8192, 256, false)]
    [TestCase(64, 8192, false)]
    [TestCase(0, 0, false)]
    public void A_stage_comes_with_a_picture_only_if_lists_can_show_it(int width, int height, bool isShown)
    {
        TestClient mira = Player();
        // Of the sizes, 900 by 180 is shown, while 8192 is too much as a width and as a height. A
        // width of 0 stands for bytes that are no picture at all.
        byte[] picture = width > 0 ? new Texture2D(width, height).EncodeJpg() : [1, 2, 3];
        byte[] banner = KyStageMakerUtility.Encrypt(picture)!;
        // A picture that cannot be shown does not spoil the stage: it is published all the same,
        // and the download of its banner is empty.
        Assert.That(Publish(mira, "Pier", s_file, banner: banner), Is.EqualTo(httppacket.Result.SUCCESS));
        int id = mira.Ask(new ReqGetPublishCustomStageList()).publishCustomStageInfos[0].customStageId;
        HttpAnswer answer = Servers.Game.Answer(new HttpCall("GET", "/stages/" + KyStageMakerUtility.GetStageBannerUrl(id), []));
        Assert.That(answer.Body, Is.EqualTo(isShown ? banner : []));
    }

    private static string[] Names(ResSearchPublishCustomStage found) =>
        [.. found.publishCustomStageInfos.Select(static stage => stage.stageInfo!.stageName)];

    [Test]
    public void Drafts_stay_in_their_slots_and_are_nobody_else_s()
    {
        TestClient mira = Player(), otto = Player("Otto");
        // Neither the checksum nor the data is that of a real stage, yet the draft is saved: the
        // rules for publishing do not hold for drafts.
        ReqSaveEditCustomStage Draft(int slot) => new()
        {
            editCustomStageInfo =
                new EditCustomStageInfo { editNo = slot, stageInfo = new StageMakerStageInfo { stageName = "Pier", crc = "c" } },
            editCustomStageData = [1, 2, 3],
            stageMakerEditDeviceId = Device,
        };
        Assert.That(Put(mira, Draft(8)), Is.EqualTo(httppacket.Result.SUCCESS));
        Assert.That(Put(mira, Draft(9)), Is.EqualTo(httppacket.Result.ERROR_BAD_PARAMERTER));

        // Saves until the first refusal; the 1000 ends the loop if none comes. The range below
        // leaves the exact allowance open, and after a minute saving works again.
        int saved = 0;
        while (saved < 1000 && Put(mira, Draft(8)) == httppacket.Result.SUCCESS) saved++;
        Assert.That(saved, Is.InRange(100, 400));
        Pass(TimeSpan.FromMinutes(1));
        Assert.That(Put(mira, Draft(8)), Is.EqualTo(httppacket.Result.SUCCESS));

        ResGetEditCustomStageList list = mira.Ask(new ReqGetEditCustomStageList());
        // Hundreds of saves into slot 8 have left one draft, since each replaces the one before.
        Assert.That((list.stageMakerEditDeviceId, list.editCustomStageInfos.Single().editNo), Is.EqualTo((Device, 8)));
        Assert.That(mira.Ask(new ReqGetEditCustomStageData { editNo = 8 }).editCustomStageData, Is.EqualTo(new byte[] { 1, 2, 3 }));
        Assert.That(otto.Ask(new ReqGetEditCustomStageData { editNo = 8 }).editCustomStageData, Is.Null.Or.Empty);
        // Otto's slot 8 is another than Mira's, so his removal must leave hers alone.
        otto.Ask(new ReqRemoveEditCustomStage { editNo = 8 });
        Assert.That(mira.Ask(new ReqGetEditCustomStageList()).editCustomStageInfos, Has.Count.EqualTo(1));
        mira.Ask(new ReqRemoveEditCustomStage { editNo = 8 });
        Assert.That(mira.Ask(new ReqGetEditCustomStageList()).editCustomStageInfos, Is.Empty);
    }

    [Test]
    public void A_published_stage_is_found_as_its_builder_wants()
    {
        TestClient mira = Player(), otto = Player("Otto");
        Publish(mira, "Windmill pier", true, 5, 7);
        Publish(mira, "Mill of the moon", true, 5);
        Publish(mira, "Secret mill", false, 5);
        Assert.That(Names(otto.Ask(new ReqSearchPublishCustomStage { customStageName = "MILL", limit = 100 })),
            Is.EqualTo(new[] { "Mill of the moon", "Windmill pier" }));
        // "Windmill pier" has three letters i and "Mill of the moon" has one. Asked for in pages
        // of one, both must come once and the third page must be empty; if every hit counted, the
        // first would fill several pages. Note that the expected order is the reverse of that for
        // "MILL".
        string[][] pages = [.. Enumerable.Range(0, 3).Select(page =>
            Names(otto.Ask(new ReqSearchPublishCustomStage { customStageName = "i", offset = page, limit = 1 })))];
        Assert.That(pages, Is.EqualTo(new string[][] { ["Windmill pier"], ["Mill of the moon"], [] }),
            "one of them holds it more than once");
        // A stage needs all the tags asked for: tag 5 is on all three, tag 7 on "Windmill pier"
        // alone.
        var byTags = new ReqSearchPublishCustomStage { limit = 100 };
        byTags.tags.AddRange([5, 7]);
        Assert.That(Names(otto.Ask(byTags)), Is.EqualTo(new[] { "Windmill pier" }));

        PublishCustomStageInfo secret = mira.Ask(new ReqGetPublishCustomStageList()).publishCustomStageInfos[0];
        Assert.That((secret.stageInfo!.stageName, secret.stageInfo.createUserId), Is.EqualTo(("Secret mill", mira.UserId)));
        // A stage that is not public stays out of searches by name and by tag, but whoever knows
        // its id finds it.
        Assert.That(Names(otto.Ask(new ReqSearchPublishCustomStage { customStageId = secret.customStageId })),
            Is.EqualTo(new[] { "Secret mill" }));

        string path = "/stages/" + KyStageMakerUtility.GetStageDataUrl(secret.customStageId);
        Assert.That(Servers.Game.Answer(new HttpCall("GET", path, [])).Body, Is.EqualTo(s_file));
        Assert.That(Servers.Game.Answer(new HttpCall("GET", path.Replace(".data", ".banner"), [])).Code, Is.EqualTo(404));
        // Downloads on another thread while Run keeps the game busy. If the download had to wait
        // for Run, each would wait for the other; the limit of 10 seconds turns that into a failed
        // test instead of one that hangs.
        Servers.Game.Run(_ => Assert.That(
            Task.Run(() => Servers.Game.Answer(new HttpCall("GET", path, [])).Body)
                .WaitAsync(TimeSpan.FromSeconds(10))
                .GetAwaiter()
                .GetResult(),
            Is.EqualTo(s_file), "no request holds a download up"));
    }

    [Test]
    public void Only_the_builder_changes_a_stage_and_nothing_else_is_published_as_one()
    {
        TestClient mira = Player(), otto = Player("Otto");
        Publish(mira, "Pier");
        int id = mira.Ask(new ReqGetPublishCustomStageList()).publishCustomStageInfos[0].customStageId;
        AssertRefused(otto, new ReqRemovePublishCustomStage { customStageId = id }, Result.ERROR_BAD_PARAMERTER);
        AssertRefused(otto, new ReqChangePublishCustomStageState { customStageId = id }, Result.ERROR_BAD_PARAMERTER);
        AssertRefused(otto, new ReqFavoriteCustomStage { customStageId = id + 1, isSave = true }, Result.ERROR_STAGE_REMOVED);

        // The checksum fits these bytes, so the refusal must come from what they hold: they do not
        // unpack into a stage.
        byte[] noise = new byte[64];
        Assert.That(Put(mira, new ReqPublishCustomStage
        {
            publishCustomStageInfo = new PublishCustomStageInfo
            {
                stageInfo = new StageMakerStageInfo { stageName = "Noise", crc = KyStageMakerUtility.ByteArrayToMd5String(noise) },
            },
            publishCustomStageData = noise,
        }), Is.EqualTo(httppacket.Result.ERROR_BAD_PARAMERTER));
        // With "Pier" these make ten, and the eleventh is one too many. The refused noise has not
        // used up a place.
        for (int i = 1; i < 10; i++) Assert.That(Publish(mira, $"Pier {i}"), Is.EqualTo(httppacket.Result.SUCCESS));
        Assert.That(Publish(mira, "One more"), Is.EqualTo(httppacket.Result.ERROR_STAGE_PUBLISH_CAPACITY_OVER));
    }

    [Test]
    public void Stages_of_others_are_kept_until_they_are_gone()
    {
        TestClient mira = Player(), otto = Player("Otto");
        Publish(mira, "Pier");
        int id = mira.Ask(new ReqGetPublishCustomStageList()).publishCustomStageInfos[0].customStageId;
        otto.Ask(new ReqFavoriteCustomStage { customStageId = id, isSave = true });
        // This request leaves isSave unset, and the stage stays in the list all the same, now
        // marked as a favourite.
        otto.Ask(new ReqFavoriteCustomStage { customStageId = id, isFavorite = true });
        Assert.That(otto.Ask(new ReqGetFavoriteCustomStageList()).favoriteCustomStageInfos.Single().isFavorite, Is.True);
        Assert.That(otto.Ask(new ReqGetHistoryCustomStageList()).historyCustomStageInfos, Is.Empty);
        mira.Ask(new ReqRemovePublishCustomStage { customStageId = id });
        Assert.That(otto.Ask(new ReqGetFavoriteCustomStageList()).favoriteCustomStageInfos, Is.Empty);
    }

    [Test]
    public void Who_has_played_on_a_stage_likes_it_once_and_its_removal_stops_no_battle()
    {
        TestClient mira = Player(), otto = Player("Otto");
        Publish(mira, "Pier");
        Publish(mira, "Another pier");
        // The newest comes first, so ids[0] is "Another pier" and ids[1] is "Pier", on which the
        // battles are fought.
        int[] ids = [.. mira.Ask(new ReqGetPublishCustomStageList()).publishCustomStageInfos.Select(static stage => stage.customStageId)];
        (int other, int id) = (ids[0], ids[1]);
        for (int battle = 0; battle < 2; battle++)
        {
            string battleId = Announce();
            otto.Ask(new ReqPrepareBattle { battleId = battleId });
            // The end of the battle has to be there before Otto asks to finish it.
            Rooms.Ends[battleId] = new BattleEnd(0, []);
            otto.Ask(new ReqFinishBattle { roomId = battleId });
            // Names the stage that was not played on. The like must still go to "Pier", and the
            // second round must not add another, so the counts end as 0 and 1.
            otto.Ask(new ReqRegistHonor
            {
                battleType = BattleType.BATTLE_TYPE_CUSTOM,
                isStageMaker = true,
                isStageMakerGood = true,
                stageId = other,
            });
            Pass(TimeSpan.FromMinutes(3));
        }
        Assert.That(mira.Ask(new ReqGetPublishCustomStageList()).publishCustomStageInfos.Select(static stage => stage.goodCount),
            Is.EqualTo(new[] { 0, 1 }), "the stage of the battle, whatever the client names");
        Assert.That(otto.Ask(new ReqGetHistoryCustomStageList()).historyCustomStageInfos.Single().customStageId, Is.EqualTo(id));

        // The battle is announced while the stage still exists and prepared after its removal,
        // which must not stop it; but a stage that is gone no longer shows in the history.
        string last = Announce();
        mira.Ask(new ReqRemovePublishCustomStage { customStageId = id });
        otto.Ask(new ReqPrepareBattle { battleId = last });
        Assert.That(otto.Ask(new ReqGetHistoryCustomStageList()).historyCustomStageInfos, Is.Empty);

        // Opens a room on the stage, finishes it and takes the id of the battle from the last room
        // push, since pushes without that id may come before it.
        string Announce()
        {
            int room = otto.Ask(new ReqCreateCustomRoom { heroId = StarterHero, stageId = id, isStageMaker = true }).roomId;
            otto.Ask(new ReqFinishCustomRoom { roomId = room });
            return otto.TakeRoomPushes().OfType<PshCustomRoom>().Last().battleId;
        }
    }

    [Test]
    public void Posted_stages_come_once_with_the_pages_of_those_who_may_see_them()
    {
        TestClient mira = Player(), otto = Player("Otto"), pia = Player("Pia");
        otto.Ask(new ReqFollow { userId = mira.UserId });
        Publish(mira, "Pier");
        int id = mira.Ask(new ReqGetPublishCustomStageList()).publishCustomStageInfos[0].customStageId;
        string[] words = ["oldest", "for all", "newest"];
        // Each post about the stage is followed by 25 plain ones, a second apart. So "newest" lies
        // beyond the first page of 20, and "oldest" is older than all 75 plain posts and can come
        // only with the last page. A server that looked for stage posts just between the plain
        // posts of a page would lose it.
        foreach (string word in words)
        {
            var post = new ReqTweetStageMaker { message = word, customStageId = id };
            post.hashTag.Add(word == "for all" ? 9 : 0);
            mira.Ask(post);
            for (int i = 0; i < 25; i++)
            {
                Pass(TimeSpan.FromSeconds(1));
                mira.Ask(new ReqTweet { message = $"{word} {i}" });
            }
        }
        AssertRefused(otto, new ReqTweetStageMaker { message = "Mine", customStageId = id }, Result.ERROR_BAD_PARAMERTER);

        var seen = new List<string>();
        var page = new ResGetTweet();
        // Starts at offset 0 and goes on from the last post of each page until one is not full:
        // 20, 20, 20 and 15. A stage post that came twice or fell between two pages would show in
        // the list.
        do
        {
            long offset = page.tweetInfo.Count > 0 ? page.tweetInfo[^1].id : 0;
            page = otto.Ask(new ReqGetTweet { offsetId = offset });
            seen.AddRange(page.stageMakerTweetInfo.Select(static post =>
                $"{post.tweetInfo!.message} on {post.publishCustomStageInfos!.stageInfo!.stageName}"));
        }
        while (page.tweetInfo.Count == 20);
        Assert.That(seen, Is.EqualTo(words.Reverse().Select(static word => $"{word} on Pier")));
        Assert.That(pia.Ask(new ReqGetTweet()).stageMakerTweetInfo, Is.Empty);
        // Pia does not follow Mira and sees none of the posts on her own page, but tag 9 opens the
        // one that carries it to her.
        Assert.That(pia.Ask(new ReqGetTweet { hashTag = 9 }).stageMakerTweetInfo.Single().tweetInfo!.message, Is.EqualTo("for all"));

        mira.Ask(new ReqRemovePublishCustomStage { customStageId = id });
        Assert.That(pia.Ask(new ReqGetTweet { hashTag = 9 }).stageMakerTweetInfo, Is.Empty);
    }
}
