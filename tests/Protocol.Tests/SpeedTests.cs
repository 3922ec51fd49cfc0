/*
 * Times decoding and re-encoding a recorded hero sync and fails if the average stays at 20
 * microseconds or more.
 */
using System.Diagnostics;

namespace Protocol.Tests;

public class SpeedTests
{
    /// <summary>A guard against a slip to reflection; bench/Protocol.Bench measures.</summary>
    [Test]
    public void A_hero_sync_is_written_and_read_in_microseconds()
    {
        byte[] message = Golden.Bytes("battle.MltSyncHero");
        double best = double.MaxValue;
        // The best of up to 200 rounds counts, so warm-up and interruptions do not fail the test;
        // a fast round ends it early.
        for (int round = 0; round < 200 && best > 20; round++)
        {
            long start = Stopwatch.GetTimestamp();
            for (int i = 0; i < 50; i++) VdxSerializer.Encode(VdxSerializer.Decode<battle.MltSyncHero>(message));
            best = Math.Min(best, Stopwatch.GetElapsedTime(start).TotalMicroseconds / 50);
        }
        Assert.That(best, Is.LessThan(20));
    }
}
