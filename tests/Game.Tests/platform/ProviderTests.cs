using Melko.Social;
using Zt.Orv;
using static Vandrix.ORVCore;

namespace Game.Tests;

/// <summary>Logins and links for which an identity provider is asked first.</summary>
public sealed class ProviderTests : SdkFixture
{
    private const string Refused = "false$0$0$0$$" + Bad;

    [SetUp]
    public void CreateCore() => Create();

    private void LoadInfo(string info = "{}", string result = Good)
    {
        Native.Getters["orvCoreGet 8"] = info;
        Reply("onServicePropertiesLoad", result);
        Native.Calls.Clear();
    }

    [Test]
    public void Facebook_login_sends_its_token_after_a_pause_and_drops_one_that_is_refused()
    {
        Core.Login(ORVOAuthProviderType.FACEBOOK, Told);
        LoadInfo();
        Stage.Step(66);
        Assert.That(Native.Calls, Is.Empty);
        Stage.Step(6);
        Assert.That(Native.Calls, Is.EqualTo(new[] { "orvCoreCall 15 8$facebook$1$11$accessToken$2$fb$" }));
        Reply("onLogin", Refused);
        Assert.That((Told.Single(), Native.AccessToken), Is.EqualTo(("16385 False", (string?)null)));
    }

    [Test]
    public void Logout_after_a_link_to_facebook_leaves_facebook_too()
    {
        Core.RequestMappingToAccount(ORVMappingType.FACEBOOK, true, Told);
        LoadInfo();
        Stage.Step(72);
        Assert.That((Native.Calls.Single(), Native.AccessToken),
            Is.EqualTo(("orvCoreCall 16 8$facebook$true$1$11$accessToken$2$fb$", "fb")));
        Core.Logout(Told);
        Assert.That(Native.AccessToken, Is.Null);
    }

    [TestCase(true, null, Good, "16389 False")]
    [TestCase(false, null, Good, "16389 False")]
    [TestCase(false, "down", Good, "4099 False")]
    [TestCase(false, null, Bad, "16385 False")]
    public void Facebook_login_without_a_token_ends_in_a_failure(bool isCancelled, string? error, string loading, string told)
    {
        Native.Facebook = (isCancelled, error, null);
        Core.Login(ORVOAuthProviderType.FACEBOOK, Told);
        LoadInfo(result: loading);
        Stage.Step(72);
        Assert.That((Told.Single(), Native.Calls.Count), Is.EqualTo((told, 0)));
        Assert.That(LoggedErrors.Take(), error == "down" ? Has.One.Contains("error : down") : Is.Empty);
    }

    [TestCase("""{"memo":"{\"facebook_permission\":[\"email\",\"age\"]}"}""", new[] { "email", "age" })]
    [TestCase("""{"memo":"{\"other\":1}"}""", null)]
    [TestCase("""{"memo":"no JSON"}""", null)]
    [TestCase("5", null)]
    public void Facebook_permissions_come_out_of_the_memo(string facebook, string[]? permissions)
    {
        FacebookImplementation.Permissions = ["before"];
        Core.Login(ORVOAuthProviderType.FACEBOOK, Told);
        LoadInfo($$"""{"idpInfo":{"facebook":{{facebook}} } }""");
        Assert.That(FacebookImplementation.Permissions, Is.EqualTo(permissions));
    }

    [Test]
    public void Google_adapter_where_there_is_one_gives_a_code_for_the_login()
    {
        var google = new Google { Code = "c" };
        OrvCoreImpl.Instance.gpgsImplementation = google;
        Core.Login(ORVOAuthProviderType.GOOGLE, Told);
        Stage.Step(29);
        Assert.That(Native.Calls, Is.Empty);
        Stage.Step(2);
        Reply("onLogin", Refused);
        Core.RequestMappingToAccount(ORVMappingType.GOOGLE, false, Told);
        Assert.That(Native.Calls, Is.EqualTo(new[] { "orvCoreCall 15 6$google$1$4$code$1$c$" }));
        Assert.That(Told, Is.EqualTo(new[] { "16385 False", "16390 0" }), "the refusal has logged out, so there is no further code");
    }

    private sealed class Google : GPGSImplementation
    {
        public string? Code { get; set; }

        public override bool HasAdapter() => true;
        public override void GetGoogleServerAuthCode(Action<string?> callback) => callback(Code);
        public override void GoogleLogout() => Code = null;
    }
}
