/*
 * Plays spoken lines and jingles on two channels. A hero's line goes through the checks of
 * PlayVoice3D or PlayVoice to _playVoice, waits out its delay, and BeginVoice then takes a free
 * player and marks it with speaker, group and level. Those marks on the players are the only
 * record of who is speaking: stopping, asking and the priority rule all search them. Jingles and
 * announcer lines share _playJingle and are found again by clip name instead.
 */
using System.Collections;

namespace Vandrix;

public sealed partial class KyAudioManager
{
    /// <summary>
    /// A hero's line. It gives way to lines of the same speaker with a higher level, and cuts off those with a lower one.
    /// </summary>
    /// <param name="isOnePlayVoice">cuts off the speaker's line of the same group</param>
    public static bool PlayVoice3D(string? aName, Vector3 aPos, float aDelay = 0, float aAddPitch = 0, Transform? aBase = null,
        bool isAttach = false, int emitterId = 0, int groupId = 0, bool isOnePlayVoice = false, int priorityLevel = 0)
    {
        // Only a strictly higher level blocks. While a speaker says a level 2 line, a level 1 line
        // is refused, another of level 2 sounds beside it, and one of level 3 stops it. This test
        // comes before the stops, so a refused line cuts nothing off.
        if (!IsAudible(KyConfigParam.Sound.Voice) || Instance._isPriorityVoicePlaying(emitterId, priorityLevel)) return false;
        if (priorityLevel > 0) Instance._stopVoiceByPriorityLevel(emitterId, priorityLevel);
        if (isOnePlayVoice) Instance._stopVoice(emitterId, groupId);
        var place = new Place(EPlaySpace.ThreeD, aPos);
        return Instance._playVoice(aName, new Line(aDelay, aAddPitch, place, aBase, isAttach, emitterId, groupId, priorityLevel));
    }

    /// <summary>Flat, and whatever else the speaker is saying.</summary>
    public static bool PlayVoice(string? aName, float aDelay = 0, float aAddPitch = 0, Transform? aBase = null,
        bool isAttach = false, int emitterId = 0, int groupId = 0, bool isOnePlayVoice = false, int priorityLevel = 0)
    {
        if (!IsAudible(KyConfigParam.Sound.Voice)) return false;
        if (isOnePlayVoice) Instance._stopVoice(emitterId, groupId);
        var place = new Place(EPlaySpace.TwoD);
        // The level is not weighed here, but it is stored on the player, so later PlayVoice3D
        // calls for this speaker take it into account.
        return Instance._playVoice(aName, new Line(aDelay, aAddPitch, place, aBase, isAttach, emitterId, groupId, priorityLevel));
    }

    public static void StopVoice(int emitterId, int groupId)
    {
        if (IsValid) Instance._stopVoice(emitterId, groupId);
    }

    public static bool IsPlayVoice(int emitterId, int groupId) => IsValid && Instance._isPlayVoice(emitterId, groupId);

    /// <summary>A line of the announcer. It is lost while another one, or a jingle, is heard.</summary>
    public static bool PlaySystemVoice(string? aName, float aDelay = 0, float aAddPitch = 0) =>
        IsAudible(KyConfigParam.Sound.SystemVoice) && Instance._playJingle(aName, aDelay, aAddPitch, KyConfigParam.Sound.SystemVoice);

    public static void StopSystemVoice(string aSeName, double aFadeSec = 0)
    {
        if (IsValid) Instance._stopSystemVoice(aSeName, aFadeSec);
    }

    public static bool PlayJingle(string? aName, float aDelay = 0, float aAddPitch = 0) =>
        IsAudible(KyConfigParam.Sound.SE) && Instance._playJingle(aName, aDelay, aAddPitch, KyConfigParam.Sound.SE);

    private bool _playVoice(string? aName, in Line line)
    {
        if (string.IsNullOrEmpty(aName)) return false;
        AudioClip? clip = _getAudioClip(aName);
        // True although nothing sounds: only an empty name counts as a failure.
        if (clip == null) return true;
        if (line.Delay > 0) StartRoutine(_crtnPlayVoice(clip, line));
        else BeginVoice(clip, line);
        return true;
    }

    /// <summary>
    /// The line comes by value because an iterator cannot take an in parameter. A player is taken
    /// only after the wait, so until then the line holds none.
    /// </summary>
    private IEnumerator _crtnPlayVoice(AudioClip clip, Line line)
    {
        if (line.Delay > 0) yield return new WaitSeconds(line.Delay);
        BeginVoice(clip, line);
    }

    private void BeginVoice(AudioClip clip, in Line line)
    {
        KyAudioPlayer? player = Prepare(AudioVoicePlayers, clip, LimitedPitch(line.AddPitch), line.Place);
        // The line is lost when all voice players are busy.
        if (player == null) return;
        // Players are reused and keep the marks of their last line, so each mark is set anew,
        // including those left at their defaults.
        player.TrackingObject = line.Speaker;
        player.isTracking = line.IsAttached;
        player.EmitterId = line.EmitterId;
        player.GroupId = line.GroupId;
        player.PriorityLevel = line.PriorityLevel;
        player.PlayAt(KyConfigParam.Sound.Voice.Volume);
    }

    /// <summary>
    /// Stops the first match only, and at once, as the fade is 0. Stop accepts null, so a silent
    /// speaker needs no check.
    /// </summary>
    private void _stopVoice(int emitterId, int groupId) => Stop(_findAudioPlayerByEmitterId(AudioVoicePlayers, emitterId, groupId), 0);

    private bool _isPlayVoice(int emitterId, int groupId) => _findAudioPlayerByEmitterId(AudioVoicePlayers, emitterId, groupId) != null;

    private bool _isPriorityVoicePlaying(int emitterId, int priorityLevel)
    {
        // IsPlaying is tested because the marks of a finished line stay on its player and would
        // otherwise block new lines.
        foreach (KyAudioPlayer player in AudioVoicePlayers)
            if (player.Source.IsPlaying && player.EmitterId == emitterId && player.PriorityLevel > priorityLevel) return true;
        return false;
    }

    private void _stopVoiceByPriorityLevel(int emitterId, int priorityLevel)
    {
        // Equal levels are spared, so lines of the same level can overlap.
        foreach (KyAudioPlayer player in AudioVoicePlayers)
            if (player.EmitterId == emitterId && player.PriorityLevel < priorityLevel) player.Stop();
    }

    private static KyAudioPlayer? _findAudioPlayerByEmitterId(List<KyAudioPlayer> players, int emitterId, int groupId)
    {
        // A line that is fading out still plays and is therefore found too.
        foreach (KyAudioPlayer player in players)
            if (player.Source.IsPlaying && player.EmitterId == emitterId && player.GroupId == groupId) return player;
        return null;
    }

    /// <summary>Jingles and the announcer share a channel; they differ in their volume setting.</summary>
    private bool _playJingle(string? aJingleName, float aDelay, float aPitch, KyConfigParam.SoundSetting.VolumeSetting setting)
    {
        if (string.IsNullOrEmpty(aJingleName)) return false;
        AudioClip? clip = _getAudioClip(aJingleName);
        if (clip != null) StartRoutine(_crtnPlayJingle(clip, aDelay, aPitch, new Place(EPlaySpace.TwoD), setting));
        return true;
    }

    private IEnumerator _crtnPlayJingle(
        AudioClip clip, float aDelay, float aPitch, Place place, KyConfigParam.SoundSetting.VolumeSetting setting)
    {
        if (aDelay > 0) yield return new WaitSeconds(aDelay);
        // Looked up after the delay, so what counts is whether the channel is free at that moment.
        // By default it has a single player, and a second sound is dropped, not queued.
        KyAudioPlayer? player = Prepare(AudioJinglePlayers, clip, 1 + aPitch, place);
        if (player != null) player.PlayAt(setting.Volume);
    }

    /// <summary>
    /// Searches the whole jingle channel by clip name, so a jingle of that name would be stopped as
    /// well.
    /// </summary>
    private void _stopSystemVoice(string aName, double fadeSec) => Stop(_findAudioPlayerBySourceName(AudioJinglePlayers, aName), fadeSec);

    /// <summary>How a voice is to be played.</summary>
    private readonly record struct Line(float Delay, float AddPitch, Place Place, Transform? Speaker = null, bool IsAttached = false,
        int EmitterId = 0, int GroupId = 0, int PriorityLevel = 0);
}
