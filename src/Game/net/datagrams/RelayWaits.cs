using System.Collections;

namespace Vandrix;

/// <summary>What the routines of a relay client wait for. They go by the real clock: a battle that stands still stays connected.</summary>
public static class RelayWaits
{
    private const float SecondsBetweenLookUps = 1;

    /// <summary>Six frames of a thirtieth are 0.2 seconds.</summary>
    private const double Tolerance = 1e-6;

    /// <summary>At least one frame.</summary>
    /// <param name="unless">ends the wait early</param>
    public static IEnumerator Seconds(float seconds, Func<bool>? unless = null)
    {
        double end = Streams.OutsideTime.Seconds + seconds - Tolerance;
        do yield return null;
        while (Streams.OutsideTime.Seconds < end && unless?.Invoke() != true);
    }

    /// <summary>Until <see cref="KyGameStatus.ServerAddress"/> is known, however long that takes.</summary>
    public static IEnumerator ServerAddress()
    {
        while (KyGameStatus.Instance.ServerAddress.Length == 0)
            yield return Seconds(SecondsBetweenLookUps, unless: static () => KyGameStatus.Instance.HasServerAddress);
    }
}
