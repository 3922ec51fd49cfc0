using Zt.Orv;
using static Vandrix.ORVCore;

namespace Game.Tests;

/// <summary>What the SDK's core sends to the native library, and what the answers make of the member.</summary>
public sealed class CoreTests : SdkFixture
{
    private const string Before = "True GOOGLE GOOGLE 77 old", SignedOut = "False UNKNOWN UNKNOWN -1", NewMember = "3$88$3$new$";

    private static IEnumerable<TestCaseData> Operations()
    {
        const string changed = "True FACEBOOK GOOGLE 88 new", failedLogin = "True GOOGLE UNKNOWN 77 old";
        yield return Case("0 false$", told => Core.Login(false, told), "onLogin", "true$" + NewMember, "0 True", changed, failedLogin);
        yield return Case(
            "1 4$", told => Core.Login(ORVOAuthProviderType.GOOGLE, told), "onLogin", "true$" + NewMember, "0 True", changed, failedLogin);
        yield return Case(
            "1 27$", told => OrvCoreImpl.Instance.core.Login("LINE2", told.Result), "onLogin", "true$" + NewMember, "0", changed, failedLogin);
        yield return Case("17", told => Core.Resume(told), "onLogin", "true$" + NewMember, "0 True", changed, failedLogin);
        yield return Case("2", told => Core.Logout(told), "onLogout", "", "0", SignedOut, Before);
        yield return Case("18 true$", told => Core.Logout(true, told), "onLogout", "", "0", SignedOut, Before);
        yield return Case("4", told => Core.ResetAccount(told), "onAccountReset", "", "0", "False UNKNOWN GOOGLE -1", Before);
        yield return Case("5", told => Core.WithdrawAccount(told), "onAccountWithdraw", "", "0", SignedOut, Before);
        yield return Case("6", told => Core.RequestMappingToAccount(told), "onAccountMapping", NewMember, "0", changed,
            "True UNKNOWN GOOGLE 77 old");
        yield return Case("7 3$", told => Core.RequestMappingToAccount(ORVMappingType.TWITTER, told), "onAccountMapping", NewMember, "0",
            changed, "True UNKNOWN GOOGLE 77 old");
        yield return Case("8 4$true$", told => Core.RequestMappingToAccount(ORVMappingType.GOOGLE, true, told), "onAccountRemapping",
            "66$" + NewMember, "0 66", changed, Before);
        yield return Case("10", told => Core.ChangeGuestMemberNo(told), "onGuestMemberNoChange", "88$3$new$", "0",
            "True GOOGLE GOOGLE 88 new", Before);
        yield return Case("11", told => Core.LoadShortTermTicket(told.Data), "onShortTermTicketLoad", "1$s$", "0 s", Before, Before);
        yield return Case("12", told => Core.LoadTransferKey(told.Data), "onTransferKey", "1$k$", "0 k", Before, Before);
        yield return Case("13 1$k$", told => Core.TransferAccount("k", told.Result), "onCompleted", "", "0", Before, Before);

        static TestCaseData Case(string call, Action<Listener> ask, params string[] rest) =>
            new TestCaseData([call, ask, .. rest]).SetArgDisplayNames(call);
    }

    [TestCaseSource(nameof(Operations))]
    public void Operation_is_sent_and_its_answer_changes_the_member(string call, Delegate ask, string answer, string data, string told,
        string afterSuccess, string afterFailure)
    {
        Create();
        SignIn();
        ask.DynamicInvoke(Told);
        Reply(answer, data + Bad);
        Assert.That(Native.Calls, Is.EqualTo(new[] { "orvCoreCall " + call }));
        Assert.That(Member, Is.EqualTo(afterFailure));

        SignIn();
        ask.DynamicInvoke(Told);
        Reply(answer, data + Good);
        Assert.That(Member, Is.EqualTo(afterSuccess));
        Assert.That(Told, Is.EqualTo(new[] { told.Replace("0", "16385").Replace("True", "False"), told }));
        Assert.That(ORVCallbackHandler.GetCallback(Native.Handle), Is.Null);
    }

    [Test]
    public void Server_time_follows_its_result()
    {
        Create();
        Core.RequestServerUTC(Told);
        Reply("onServerUtcReceive", Good + "14$20240229235901$");
        Assert.That(Told, Is.EqualTo(new[] { "0 2024-02-29T23:59:01" }));
    }

    [TestCase(null, "10$REAL-VOMLE$")]
    [TestCase("REAL-JP", "7$REAL-JP$")]
    [TestCase("real-jp", "8$ALPHA-KR$")]
    [TestCase("ZODORIDOV", "10$REAL-VOMLE$")]
    public void Creation_tells_the_native_side_who_the_game_is(string? zone, string sent)
    {
        ORVEnginePluginController.Instance!.logLevel = LogLevelType.DEBUG;
        Assert.That(CreateInstance(zone) && CreateInstance("REAL-US"));
        string game = NativePluginUtil.StringBuilder.MakeMessage(SharedSettings.Current.PlatformGameNo,
            SharedSettings.Current.PlatformGameId, Application.Version, "Sdk");
        Assert.That(Native.Calls, Is.EqualTo(new[]
        {
            "orvConfigCall 0 " + sent, "orvConfigCall 1 3$LOW$", "orvConfigCall 2 2$KG$", "orvConfigCall 10 20$ORV_PAYMENT_STORE_ID$2$GG$", "orvCoreGet 0 " + game, "orvUtilGet 0",
        }));
    }

    [Test]
    public void Creation_with_settings_takes_the_log_level_that_the_native_side_has_kept()
    {
        Native.Getters["orvConfigGet 1"] = "LOW";
        Assert.That(CreateInstance(new ORVEnginePluginSetting { gameNo = 3, androidMarket = ORVAndroidMarkets.ONE }));
        Assert.That(Native.Calls.SkipLast(1), Is.EqualTo(new[] { "orvConfigCall 0 8$ALPHA-KR$", "orvConfigCall 1 6$MIDDLE$", "orvConfigGet 1", "orvCoreGet 0 3$7$GAME_ID$5$1.0.0$3$Sdk$" }));
        Assert.That((ORVEnginePlugin.LogLevel, ORVLog.LogLevel), Is.EqualTo((LogLevelType.INFO, LogLevelType.ERROR)));
    }

    [TestCase(0, "", "", "Game No.")]
    [TestCase(1, "", "", "Game Id.")]
    [TestCase(1, "id", "", "Game Version.")]
    public void Game_without_an_identity_gets_no_core(int gameNo, string gameId, string version, string missing)
    {
        Assert.That((CreateInstance(gameNo, gameId, version), GetInstance()), Is.EqualTo((false, (ORVCore?)null)));
        Assert.That(Stage.TakeErrors(), Is.EqualTo(new[] { "[ORVEngineSDK]Please setup the " + missing }));
    }

    [Test]
    public void Creation_that_has_failed_is_no_success_the_next_time_and_can_be_made_good()
    {
        Native.Getters["orvCoreGet 0"] = "false";
        Assert.That(CreateInstance("") || CreateInstance(""), Is.False);
        Native.Getters["orvCoreGet 0"] = "true";
        Create();
        Send("OnEventCall", $"{ORVCallbackHandler.RegisterCallback(new ResultDelegate(Told.Result))}${Good}");
        Assert.That(Told, Has.Count.EqualTo(1), "one receiver hears the answers");
    }

    [Test]
    public void Core_needs_the_first_scene_component()
    {
        EngineObject.Destroy(new SceneObject("Second").AddComponent<ORVEnginePluginController>());
        Stage.Step();
        Assert.That((ORVEnginePluginController.Instance!.Name, ORVEnginePlugin.ObjectName), Is.EqualTo(("Sdk", "Sdk")));

        EngineObject.Destroy(ORVEnginePluginController.Instance!);
        Stage.Step();
        Assert.That(CreateInstance(""), Is.False);
        Assert.That(Stage.TakeErrors(), Has.One.EndsWith("The game object for ORV Engine SDK is not exist."));
    }

    [Test]
    public void Native_side_hears_of_a_pause_only_while_somebody_is_signed_in()
    {
        Create();
        Sleep();
        Core.Resume(Told);
        Core.Login(ORVOAuthProviderType._91, Told);
        Assert.That(Native.Calls, Is.Empty);
        SignIn();
        Sleep();
        Assert.That((Native.Calls.Single(), Native.Handle), Is.EqualTo(("orvCoreCall 3", -1)));

        void Sleep()
        {
            Application.SetPaused(true);
            Stage.Step();
            Application.SetPaused(false);
            Stage.Step();
        }
    }

    [Test]
    public void Web_view_closes_only_after_it_has_opened()
    {
        AddScreenStateCallback(state => Told.Add($"{(int)state}"));
        foreach (int state in new[] { 101, 1, 101, 101 }) OrvCoreImpl.Instance.OnScreenStateCallback((ORVScreenState)state);
        Assert.That(Told, Is.EqualTo(new[] { "1", "101" }));
    }

    [Test]
    public void Launching_info_keeps_the_providers_as_their_text()
    {
        const string providers = """{"facebook":{"memo":"{\"facebook_permission\":[\"email\"]}"}}""";
        Create();
        Native.Getters["orvCoreGet 8"] = $$"""{"downloadUrl":"there","idpInfo":{{providers}},"more":{"list":[1,0.5,true,null]},"last":2}""";
        Dictionary<string, object?> info = Core.GetServiceProperties().GetLaunchingInfo();
        Assert.That(ORVUtility.DecodeFromBase64((string)info["idpInfo"]!), Is.EqualTo(providers));
        Assert.That(((Dictionary<string, object?>)info["more"]!)["list"], Is.EqualTo(new object?[] { 1, 0.5, true, null }));

        Native.Getters["orvCoreGet 8"] = """{"downloadUrl":"there"}""";
        Assert.That(Core.GetServiceProperties().GetLaunchingInfo(),
            Is.EqualTo(new Dictionary<string, object?> { ["downloadUrl"] = "there" }));
    }
}
