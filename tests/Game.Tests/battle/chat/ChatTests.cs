using Engine;
using Engine.Ui;
using Vandrix;

namespace Game.Tests;

/// <summary>Stamps and remarks in a match against computer players.</summary>
public sealed class ChatTests
{
    private const int Hello = 1, FollowMe = 9;
    private BattleStage _battle = null!;

    private static KyBattleGuiChat Chat => BattleStage.Find<KyBattleGuiChat>()!;
    private static int Flowing => KyBattleGuiPeluChatMessageManager.GetRemarkingCount();

    [OneTimeSetUp]
    public void Start() => _battle = BattleStage.Match(friends: [], enemies: [new Bot("an00", 1)], seconds: 600);

    [SetUp]
    public void Rest()
    {
        KyBattleGuiChatManager.CloseStampWindow();
        _battle.Wait(0.7f);
        _battle.Until(() => Flowing == 0, "the remarks have gone", 20);
    }

    [OneTimeTearDown]
    public void End() => _battle.Dispose();

    private void Tap(Component widget)
    {
        _battle.Stage.Tap(ScreenPoint.AreaOf((RectTransform)widget.Transform).Center);
        _battle.Step(8);
    }

    [Test]
    public void Stamp_cools_down_while_others_stay_usable()
    {
        int[] flowing = [.. new[] { 0, 0, 1 }.Select(Post)];
        Assert.That(flowing, Is.EqualTo(new[] { 1, 1, 2 }));
        _battle.Until(() => Flowing == 0, "the remarks have gone");
        Assert.That(Post(0), Is.EqualTo(1));

        int Post(int slot)
        {
            _battle.Wait(0.5f);
            if (!Chat.IsOpen()) Tap(Chat.m_chatTrigger[0]);
            Tap(Chat.m_chatElementList[slot]);
            return Flowing;
        }
    }

    [Test]
    public void Keys_choose_a_stamp_without_moving_the_hero()
    {
        System.Numerics.Vector3 place = _battle.Own.Transform.Position;
        foreach (Key key in (Key[])[Key.PadLeft, Key.PadLeft, Key.Down, Key.Right, Key.PadLeft, Key.Right, Key.PadSouth])
        {
            _battle.Stage.Press(key);
            _battle.Step(8);
        }
        Assert.That((Flowing, Chat.IsOpen(), _battle.Own.Transform.Position), Is.EqualTo((1, false, place)));
        Assert.That(BattleStage.Texts(KyBattleGuiPeluChatMessageManager.Instance),
            Has.Member(KyMasterDataExItemMessage.GetRecordById(FollowMe + 3)!.message()));
    }

    [Test]
    public void Triggers_follow_the_last_wish_and_the_chosen_side()
    {
        KyBattleGuiChatManager.SetIsShowTriggerAll(false);
        _battle.Step(2);
        KyBattleGuiChatManager.SetIsShowTriggerAll(true);
        _battle.Wait(1);
        Assert.That(Chat.m_chatTrigger[0].IsUsable);

        foreach (bool isLeft in (bool[])[true, false])
        {
            KyConfigParam.IsChatWindowLayoutLeft = isLeft;
            KyBattleGuiChatManager.UpdateLayout();
            _battle.Wait(1);
            Tap(Chat.m_chatTrigger[1]);
            Assert.That((Chat.Transform.Position.X < 270, Chat.IsOpen()), Is.EqualTo((isLeft, true)));
            _battle.Stage.Press(Key.Escape);
            Assert.That(Chat.IsOpen(), Is.False);
        }
    }

    [TestCase(Hello, true)]
    [TestCase(FollowMe, false)]
    [TestCase(-5, false)]
    public void Of_a_rival_only_greetings_are_shown(int stamp, bool isShown)
    {
        Assert.That(KyBattleGuiPeluChatMessageManager.Remark(stamp, false, _battle.Enemies[0].UserId, null), Is.EqualTo(isShown));
        Assert.That(Flowing, Is.EqualTo(isShown ? 1 : 0));
    }

    [Test]
    public void Long_remark_flows_longer_and_leaves_its_slot_as_it_was()
    {
        KyBattleController.RemarkChatMessageLocal(new string('a', 50), Color.White, Color.Black, isLongSentence: true);
        _battle.Wait(15);
        Assert.That(Flowing, Is.EqualTo(1));
        for (int i = 0; i < 6; i++) KyBattleController.RemarkChatMessageLocal("short", Color.White, Color.Black, isLongSentence: false);
        Assert.That(Flowing, Is.EqualTo(KyBattleGuiPeluChatMessageManager.MAX_MESSAGE_COUNT));
        _battle.Wait(8.2f);
        Assert.That(Flowing, Is.Zero);
    }

    [Test]
    public void Two_colours_mix_for_good()
    {
        KyBattleGuiPeluChatMessageManager.SetChatColorOrange();
        Assert.That(KyBattleGuiPeluChatMessageManager.MixColor(EChatColor.Orange), Is.EqualTo(EChatColor.Orange));
        KyBattleGuiPeluChatMessageManager.SetChatColorPink();
        KyBattleGuiPeluChatMessageManager.SetRandomIconRate(1);
        Assert.That(KyBattleGuiPeluChatMessageManager.MixColor(EChatColor.Pink), Is.EqualTo(EChatColor.Mix_Pink_Orange));
        KyBattleGuiPeluChatMessageManager.Remark(Hello, false, _battle.Own.UserId, null);
        Assert.That(KyBattleGuiPeluChatMessageManager.Instance.GetComponentsInChildren<Image>().Select(static sign => sign.Name),
            Is.EqualTo(new[] { "Flower", "Comet" }));
    }
}
