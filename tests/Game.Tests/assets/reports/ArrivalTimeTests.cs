/*
 * Checks the figures that are drawn from hand-made samples of packet times, and then the manager
 * that would collect such samples in a scene. The second test shows that observing does not stay
 * active without a relay.
 */
namespace Game.Tests;

public sealed class ArrivalTimeTests
{
    /// <summary>
    /// Each sample needs six numbers, in the order in which the fields are filled below; a shorter
    /// one throws.
    /// </summary>
    private static ArrivalTimeInfo Info(params float[][] samples)
    {
        var info = new ArrivalTimeInfo();
        foreach (float[] s in samples)
            info.timeInfoList.Add(new ArrivalTimeInfo.timeInfo { requestSendTime = s[0], requestRelayTime = s[1], requestReceiveTime = s[2], responseSendTime = s[3], responseRelayTime = s[4], responseReceiveTime = s[5] });
        return info;
    }

    [Test]
    public void Times_are_summed_up()
    {
        // Arrival is the last number less the first: 50 - 10 = 40 and 40 - 20 = 20. Processing is
        // 103 - 100 = 3 and 201 - 200 = 1. Relay times are taken as they stand from both
        // directions: 4, 6, 1 and 9 average 5.
        ArrivalTimeInfo info = Info([10, 4, 100, 103, 6, 50], [20, 1, 200, 201, 9, 40]);
        Assert.That((info.ArrivalTimeMin, info.ArrivalTimeMax, info.ArrivalTimeAverage), Is.EqualTo((20f, 40f, 30f)));
        Assert.That((info.ProcessTimeMin, info.ProcessTimeMax, info.ProcessTimeAverage), Is.EqualTo((1f, 3f, 2f)));
        Assert.That((info.RelayTimeMin, info.RelayTimeMax, info.RelayTimeAverage, info.responseCount), Is.EqualTo((1f, 9f, 5f, 2)));
        // Without samples the extremes keep their starting values and the average is 0 instead of
        // a division by zero.
        ArrivalTimeInfo nothing = Info();
        Assert.That((nothing.ArrivalTimeMin, nothing.ArrivalTimeMax, nothing.RelayTimeAverage),
            Is.EqualTo((float.MaxValue, float.MinValue, 0f)));
    }

    [Test]
    public void Observing_ends_where_there_is_no_relay()
    {
        using var stage = new Stage();
        Assert.That((PacketArrivalTimeReportManager.nowTimeMillis, PacketArrivalTimeReportManager.CanStart()), Is.EqualTo((0f, false)));
        // Called before any manager exists, which must be harmless; the clock also stands at 0
        // until there is one, and again after it is destroyed.
        PacketArrivalTimeReportManager.StartObserve(1, "battle");
        var manager = new SceneObject("Arrival").AddComponent<PacketArrivalTimeReportManager>();
        stage.Step();
        PacketArrivalTimeReportManager.StartObserve(1, "battle");
        Assert.That((PacketArrivalTimeReportManager.IsActive, PacketArrivalTimeReportManager.nowTimeMillis > 0), Is.EqualTo((false, true)));
        EngineObject.DestroyNow(manager);
        Assert.That(PacketArrivalTimeReportManager.nowTimeMillis, Is.Zero);
    }
}
