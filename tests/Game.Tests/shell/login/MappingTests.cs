/*
 * Checks linking from both of its ends. A scripted controller replaces the dialogs to show what
 * the login manager makes of a result, depending on where the linking began: tell the caller,
 * renew the session or return to the home scene. Other tests send the request to the local
 * platform and look at its result, code and member number. The setup has already logged in a
 * guest.
 */
using Zt.Orv.Local;
using static Vandrix.EIdpMappingContext;
using static Vandrix.EOrvMappingResult;

namespace Game.Tests;

/// <summary>The login's share in linking an account: the request to the platform, and what callers are told.</summary>
public sealed class MappingTests : LoginFixture
{
    [SetUp]
    public void SignIn() => LogIn();

    private void Map(EIdpMappingContext context)
    {
        if (context == FirstLogin) KyLoginManager.MappingAccount(Tell);
        else if (context == Option) KyLoginManager.MappingAccountAtSetting(Tell);
        else KyLoginManager.MappingAccountAtTakeover(Tell);
    }

    /// <summary>
    /// After a first login, success renews the session without telling the caller, and an account
    /// already mapped is passed on as NONE. A takeover returns home for anything but an error; the
    /// settings report success and error alike.
    /// </summary>
    [TestCase(FirstLogin, SUCCESS, "renewed")]
    [TestCase(FirstLogin, CANCELED, "CANCELED False 7")]
    [TestCase(FirstLogin, ALREADY_MAPPED, "NONE False 7")]
    [TestCase(Option, SUCCESS, "SUCCESS True 7")]
    [TestCase(Option, ERROR, "ERROR False 7")]
    [TestCase(FirstLoginTakeover, SUCCESS, "home without a user")]
    [TestCase(FirstLoginTakeover, CANCELED, "home without a user")]
    [TestCase(FirstLoginTakeover, NONE, "home without a user")]
    [TestCase(FirstLoginTakeover, ERROR, "ERROR False 7")]
    public void End_of_a_linking_depends_on_where_it_began(EIdpMappingContext context, EOrvMappingResult result, string outcome)
    {
        var linking = new SceneObject("Linking").AddComponent<ScriptedLinking>();
        string ticket = KyOrvManager.GetTicket();
        // A user is set so that its removal on the way home can be seen.
        KyGameStatus.Instance.user = new structure.User();
        Map(context);
        Stage.Step(3);
        Assert.That(linking.Context, Is.EqualTo(context));
        // The result is handed over by the test, as if the player had just finished with the
        // dialogs.
        linking.End!(result, 7);
        Stage.Step(60);
        // Effects are added to the same list as callbacks, so a renewal that also told its caller
        // would give two entries and fail.
        if (KyOrvManager.GetTicket() != ticket) Told.Add("renewed");
        // The controller compares as null once its scene was unloaded, which shows that home was
        // loaded anew although its name is the same.
        if (linking == null && Scenes.Active.Name == KySceneNameDefine.Main && KyGameStatus.Instance.user is null)
            Told.Add("home without a user");
        Assert.That(Told, Is.EqualTo(new[] { outcome }));
    }

    /// <summary>
    /// No controller is in the scene. A guest is told so in both contexts, hence two answers; an
    /// account that is already Google gets none.
    /// </summary>
    [TestCase(EOrvLoginType.Guest, 2)]
    [TestCase(EOrvLoginType.Google, 0)]
    public void Scene_that_cannot_link_says_so_to_whoever_may_ask(EOrvLoginType saved, int answers)
    {
        KyOrvData.SaveLoginType(saved);
        foreach (EIdpMappingContext context in new[] { FirstLogin, Option }) Map(context);
        Stage.Step(3);
        Assert.That(Told, Is.EqualTo(Enumerable.Repeat("NONE False 0", answers)));
    }

    [Test]
    public void Account_of_another_member_is_told_apart_from_other_failures()
    {
        long first = KyOrvManager.GetMemberNo();
        Assert.That(Request(), Is.EqualTo("SUCCESS 0 0"));
        // Clearing and logging in again makes a new guest, while the provider's account stays with
        // the first. The refusal therefore carries the first member's number.
        KyOrvManager.ClearLoginState();
        LogIn();
        Assert.That(Request(), Is.EqualTo($"ALREADY_MAPPED 1310829 {first}"));
        Trouble.Write("mapping USER_CANCELED");
        Assert.That(Request(), Is.EqualTo("ERROR 16389 0"));
    }

    [Test]
    public void Session_that_is_lost_is_renewed_first()
    {
        Trouble.Write("resume TIMEOUT");
        // A renewal may be asked for without a callback; this one fails and leaves the session in
        // need of another.
        KyOrvManager.Resume(null);
        Stage.Step(5);
        // The request tries the renewal first, and as that fails nothing is linked: the login type
        // is still guest.
        Assert.That((Request(), ORVCore.GetInstance()!.GetLoginType()), Is.EqualTo(("ERROR 0 0", ORVCore.ORVLoginType.GUEST)));
        Trouble.Write();
        // With the trouble gone the same request renews the session and then links, which leaves
        // no renewal open.
        Assert.That((Request(), KyOrvManager.IsOrvResumeAvailable()), Is.EqualTo(("SUCCESS 0 0", false)));
    }

    private string Request()
    {
        KyOrvManager.RequestMappingToAccount(false, Tell);
        return Next();
    }

    /// <summary>
    /// Takes the place of the linking dialogs: it records where the linking began and keeps the
    /// callback, so the test decides when and how it ends.
    /// </summary>
    private sealed class ScriptedLinking : KyIdpMappingController
    {
        public EIdpMappingContext Context { get; private set; }
        public Action<EOrvMappingResult, int>? End { get; private set; }

        protected override bool StartMapping(EIdpMappingContext context, Action<EOrvMappingResult, int> callback)
        {
            (Context, End) = (context, callback);
            return true;
        }
    }
}
