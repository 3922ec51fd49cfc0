/*
 * Changes the login type after a link and checks both the saved type and the packets at a scripted
 * game server. The change does nothing until it is subscribed to. From then on it either finishes
 * at once with the type saved, or sends a report and ends as the server's reply says.
 */
using System.Reactive;
using message;
using Network.WebSocket;

namespace Game.Tests;

/// <summary>What is saved, and what the game server hears, when an account has been linked.</summary>
public sealed class LinkReportTests : ChannelFixture
{
    /// <summary>
    /// The login type is kept through this component, so it must exist before a test saves or loads
    /// the type.
    /// </summary>
    [SetUp]
    public void AddData() => new SceneObject("Data").AddComponent<KyOrvData>();

    /// <summary>
    /// A first login, or a revert in the settings, keeps the server out of it; the settings without
    /// a revert lead to the report tested below.
    /// </summary>
    [TestCase(EIdpMappingContext.FirstLogin, false)]
    [TestCase(EIdpMappingContext.Option, true)]
    public void Link_before_a_login_is_only_saved(EIdpMappingContext context, bool isRevert)
    {
        IObservable<Unit> change = KyOrvManager.ChangeOrvLoginTypeIdp(context, isRevert);
        Assert.That(KyOrvManager.IsFirstTime(), "nothing happens before the subscription");
        using var answer = new Answer<Unit>(change);
        Assert.That((answer.Values.Count, answer.IsOver, KyOrvData.LoadLoginType()), Is.EqualTo((1, true, EOrvLoginType.Google)));
        // Ten more frames give a late report the chance to show up.
        Game.Step(10);
        Assert.That(Server.Got, Is.Empty);
    }

    [TestCase(packet.Result.SUCCESS, 1, null)]
    [TestCase((packet.Result)100000001, 0, typeof(ResultException))]
    public void Link_in_the_settings_ends_as_its_report_does(packet.Result result, int values, Type? error)
    {
        using var answer = new Answer<Unit>(KyOrvManager.ChangeOrvLoginTypeIdp(EIdpMappingContext.Option, false));
        Game.UntilSent();
        ReqChangeSaveDataConnectStatus report = Server.Got.Single().rpc!.reqChangeSaveDataConnectStatus!;
        Assert.That(((int)report.saveConnectAccountType, report.deviceInfo), Is.EqualTo((1, SystemInfo.DeviceUniqueIdentifier)));
        // Success gives one value and then completes. The other result gives no value and ends the
        // observable with an exception, so a caller has to handle errors too.
        Game.Reply(result, new ResChangeSaveDataConnectStatus());
        Assert.That((answer.Values.Count, answer.IsOver, answer.Error?.GetType()), Is.EqualTo((values, true, error)));
    }
}
