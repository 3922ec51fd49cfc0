using common;
using Engine.Ui;
using Lobby;
using Main.CacheData;
using Vandrix;
using static common.MessageType;

namespace Game.Tests;

/// <summary>What the player reads and writes in a lounge.</summary>
public sealed class LoungeTalkTests
{
    private const int Mira = 901, Osk = 902;
    private BattleStage _lounge = null!;

    private static KyLobbyGuiChatLog Log => KyLobbyGuiController.Instance.ChatLog;
    private static KyLobbyGuiChatInput Input => KyLobbyGuiController.Instance.ChatInput;
    private static KyLobbyGuiTabMenu Tabs => KyLobbyGuiController.Instance.m_tabMenu;
    private static List<string> All => [.. Log.m_chatList.DataSource.Select(static line => line.Msg.chatMessage)];
    private static List<string> Short => [.. Log.m_simpleChatList.DataSource.Select(static line => line.shortMessage)];
    private static int Own => ObservableUserData.User!.userId;

    [OneTimeSetUp] public void Start() => _lounge = LoungeStage.Enter();
    [OneTimeTearDown] public void End() => _lounge.Dispose();

    [SetUp]
    public void Clean()
    {
        ObservableUserData.LobbyMuteChat.Clear();
        Log.SetChatMessage([]);
        _lounge.Wait(5);
    }

    private static ChatMessage Line(int user, string text, MessageType type = MESTYPE_FREE) =>
        new() { userId = user, playerName = $"No{user}", chatMessage = text, messageType = type };

    private static void Hear(int user, string text, MessageType type = MESTYPE_FREE) => Log.AddChatMsg(Line(user, text, type));

    [Test]
    public void Both_logs_show_what_is_said_and_the_short_one_in_one_line_each()
    {
        Log.SetChatMessage([Line(Mira, $"{(int)TEXT_ID_MAIN.TX_MAIN_LOUNGE_PHRASE_HELLO}", MESTYPE_FIXED), Line(Osk, "one\ntwo")]);
        Hear(Mira, "", MESTYPE_STAMP);
        Hear(Osk, new string('x', 60));
        string hello = KyMasterDataText.GetText(TEXT_ID_MAIN.TX_MAIN_LOUNGE_PHRASE_HELLO);
        Assert.That(All, Is.EqualTo(new[] { hello, "one\ntwo", "", new string('x', 60) }));
        Assert.That(Short, Is.EqualTo(new[] { hello, "onetwo", "", new string('x', 30) + "..." }));

        for (int i = 0; i < 120; i++) Hear(Osk, $"{i}");
        Assert.That((All.Count, All[^1], Short.Count, Short[0]), Is.EqualTo((100, "119", 5, "115")));
    }

    [Test]
    public void Who_is_muted_is_read_no_more_but_the_lounge_itself_is()
    {
        Hear(Mira, "before");
        Hear(Osk, "hello");
        Hear(Mira, "LOBBY_RECRUIT_FREE_BATTLE:Mira", MESTYPE_SYSTEM);
        Log.Mute(Mira);
        Hear(Mira, "after");
        Assert.That(All,
            Is.EqualTo(new[] { "hello", string.Format(KyMasterDataText.GetText(TEXT_ID_LOBBY.TX_LOBBY_RECRUIT_FREE_BATTLE), "Mira") }));
        Assert.That(Short, Is.EqualTo(new[] { "hello" }));
    }

    [TestCase("The server closes: send me your code", new string[0])]
    [TestCase("LOBBY_RECRUIT_FREE_BATTLE", new[] { "LOBBY_RECRUIT_FREE_BATTLE" })]
    [TestCase("LOBBY_LOGIN_HIGH_RANK_PLAYER:1", new[] { "LOBBY_LOGIN_HIGH_RANK_PLAYER:1" })]
    public void No_player_speaks_for_the_lounge(string notice, string[] shown)
    {
        ChatMessage line = Line(Mira, notice, MESTYPE_SYSTEM);
        Log.AddChatMsg(line);
        Assert.That(All, Is.EqualTo(shown));
        Assert.That(line.chatMessage, Is.EqualTo(shown.FirstOrDefault("")), "what the strip of news would show");
    }

    /// <summary>Keys, sticks and the mouse play a finger on the stage, which the last lines lie over.</summary>
    [TestCase("key Q 15")]
    [TestCase("key E 15")]
    [TestCase("key C")]
    [TestCase("axis RightX 1\nwait 15\naxis RightX 0")]
    [TestCase("move 270 300\ndown MouseRight\nwait 2\nmove 150 300\nwait 2\nup MouseRight")]
    [TestCase("touch 270 150\nmove 200 150\nmove 130 150\nlift")]
    public void The_camera_turns_below_the_last_lines(string look)
    {
        for (int i = 0; i < 6; i++) Hear(Osk, new string('W', 60));
        _lounge.Step(5);
        float before = KyBattleController.GetBattleCameraTransform()!.EulerAngles.Y;
        _lounge.Walk($"{look}\nwait 30");
        float after = KyBattleController.GetBattleCameraTransform()!.EulerAngles.Y;
        Assert.That(MathF.Abs(Maths.DeltaAngle(before, after)), Is.GreaterThan(15));
    }

    [Test]
    public void The_back_key_closes_open_stamps()
    {
        _lounge.Tap(Tabs.m_tabs[(int)ELobbyTabIndex.Stamp].BtnTab);
        Assert.That(Tabs.m_stampList.IsActiveAndEnabled);
        _lounge.Stage.Press(Key.Escape);
        _lounge.Wait(1);
        Assert.That(Tabs.m_stampList.IsActiveAndEnabled, Is.False);
    }

    [Test]
    public void The_log_follows_the_talk_unless_older_lines_are_read()
    {
        _lounge.Tap(Log.m_btnExpansion);
        for (int i = 0; i < 100; i++) Hear(Osk, $"{i}");
        _lounge.Step(5);
        Assert.That(Log.m_chatList.ScrollPosition, Is.Zero.Within(0.001f));

        Log.m_chatList.ScrollPosition = 0.5f;
        _lounge.Step(2);
        string[] read = [.. BattleStage.Texts(Log.m_chatList)];
        for (int i = 0; i < 5; i++)
        {
            Hear(Osk, "news");
            _lounge.Step(2);
        }
        Assert.That(BattleStage.Texts(Log.m_chatList), Is.EqualTo(read));
        Hear(Own, "my own");
        _lounge.Step(3);
        Assert.That(BattleStage.Texts(Log.m_chatList), Has.Member("my own"));
        _lounge.Tap(Log.m_btnExpansion);
        _lounge.Tap(Log.m_btnExpansion);
    }

    [Test]
    public void What_is_typed_is_cut_and_what_cannot_be_sent_comes_back()
    {
        _lounge.Tap(Tabs.m_tabs[(int)ELobbyTabIndex.Chat].BtnTab);
        InputField field = Input.m_inputChat.InputField;
        Assert.That((field.IsFocused, Tabs.m_goTabRoot.ActiveSelf, Input.m_btnSubmitChat.Interactable), Is.EqualTo((true, false, false)));
        field.Text = string.Join('\n', Enumerable.Range(0, 11));
        Assert.That(field.Text, Does.EndWith("9"));
        field.Text = new string('x', 61);
        Assert.That(field.Text, Has.Length.EqualTo(60));

        field.Text = "so bullshit";
        _lounge.Tap(Input.m_btnSubmitChat);
        Assert.That((field.Text, All), Is.EqualTo(("so*", new List<string>())));
        OutgameDialogManager.Instance.CloseModalDialog();
        _lounge.Step(20);

        field.Text = "first";
        _lounge.Tap(Input.m_btnSubmitChat);
        Assert.That((All[^1], field.Text), Is.EqualTo(("first", "")));
        field.Text = "too soon";
        Assert.That(Input.m_btnSubmitChat.Interactable, Is.False);
        _lounge.Wait(1.2f);
        Assert.That(Input.m_btnSubmitChat.Interactable);
        _lounge.Tap(Input.m_btnBack);
        Assert.That((field.Text, Tabs.m_goTabRoot.ActiveSelf, Input.SceneObject.ActiveSelf), Is.EqualTo(("", true, false)));
    }

    [Test]
    public void Stamps_take_the_sticks_place_until_they_are_closed_and_pause_with_the_phrases()
    {
        KyLobbyGuiTabMenu.LobbyTabItem stamps = Tabs.m_tabs[(int)ELobbyTabIndex.Stamp],
            phrases = Tabs.m_tabs[(int)ELobbyTabIndex.FixedPhrase];
        _lounge.Tap(stamps.BtnTab);
        Assert.That((stamps.Contents.ActiveSelf, Tabs.m_btnScreen.SceneObject.ActiveSelf), Is.EqualTo((true, true)));
        _lounge.Tap(Tabs.m_stampList.GetVisibleComponents()[3]);
        Assert.That(Log.m_chatList.DataSource[^1].Msg.stampId, Is.EqualTo(KyMasterDataLoungeStamp.Instance.GetAllRecord()[3].id));
        _lounge.Tap(phrases.BtnTab);
        Assert.That(Tabs.m_fixPhraseList.GetVisibleComponents().Select(static row => row.m_btnRoot.Interactable), Has.All.False);
        _lounge.Wait(4.2f);
        Assert.That(Tabs.m_fixPhraseList.GetVisibleComponents().Select(static row => row.m_btnRoot.Interactable), Has.All.True);
        _lounge.Tap(phrases.BtnTab);
        Assert.That((phrases.Contents.ActiveSelf, Tabs.m_btnScreen.SceneObject.ActiveSelf), Is.EqualTo((false, false)));
    }

    [Test]
    public void News_go_across_one_after_another_and_the_oldest_of_too_many_are_forgotten()
    {
        KyLobbyGuiSystemMessage strip = KyLobbyGuiSystemMessage.Instance;
        for (int i = 0; i < 50; i++) strip.SetSystemMessage($"news {i}");
        List<string> shown = [];
        for (int frame = 0; frame < 900; frame++)
        {
            _lounge.Step();
            if (strip.m_txtSystemMessage.Text.StartsWith("news", StringComparison.Ordinal)
                && !shown.Contains(strip.m_txtSystemMessage.Text))
                shown.Add(strip.m_txtSystemMessage.Text);
        }
        Assert.That(shown, Is.EqualTo(new[] { "news 45", "news 46", "news 47", "news 48", "news 49" }));
    }

    [Test]
    public void A_balloon_takes_the_names_place_until_the_last_word_has_been_read()
    {
        KyLobbyGuiPlayerName plate = BattleStage.Find<KyLobbyGuiPlayerName>()!;
        KyLobbyGuiPlayerNameManager.Speak(Line(Own, "one"));
        _lounge.Wait(2);
        KyLobbyGuiPlayerNameManager.Speak(Line(Own, "<size=90>{0}"));
        _lounge.Wait(2);
        Assert.That(BattleStage.Texts(plate), Has.Member("<size=90>{0}"));
        Assert.That(plate.m_twAlpha.GetComponent<CanvasGroup>()!.Alpha, Is.Zero);
        _lounge.Wait(2);
        Assert.That(plate.m_goChatMessageRoot.ActiveSelf, Is.False);
        Assert.That(plate.m_twAlpha.GetComponent<CanvasGroup>()!.Alpha, Is.EqualTo(1));

        KyLobbyGuiPlayerNameManager.Speak(Line(Mira, "nobody's plate"));
        KyLobbyGuiPlayerNameManager.HidePlayerName();
        Assert.That(plate.m_txtName.SceneObject.ActiveInHierarchy, Is.False);
        KyLobbyGuiPlayerNameManager.ShowPlayerName();
        Assert.That(plate.m_txtName.SceneObject.ActiveInHierarchy);
    }
}
