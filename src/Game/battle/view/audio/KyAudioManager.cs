namespace Vandrix;

/// <summary>Everything that players hear goes through it.</summary>
public sealed class KyAudioManager : Singleton<KyAudioManager>
{
    /// <summary>The players that are used for music now.</summary>
    public List<KyAudioPlayer> AudioBgmPlayers => throw new NotSupportedException();

    /// <returns>the sound's number; -1 when nothing plays</returns>
    public static int PlaySe(string aSeName, float aDelay, float aAddPitch, bool isLoop, bool ignoreLoopFadeIn) => IsValid ? throw new NotSupportedException() : -1;

    /// <returns>whether it plays</returns>
    public static bool PlayVoice3D(string aName, Vector3 aPos, float aDelay, float aAddPitch, Transform? aBase, bool isAttach, int emitterId, int groupId, bool isOnePlayVoice, int priorityLevel) =>
        IsValid ? throw new NotSupportedException() : false;
}
