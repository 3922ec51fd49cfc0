using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Where the tracks of one clip lead in an <see cref="AnimatedTree"/>; -1 for what is not there.</summary>
internal sealed record ClipBinding(int Version, int[] Bones, int[] Values);

/// <summary>What the clips of one animator move: objects found once by their paths, with their places at rest.</summary>
internal sealed class AnimatedTree(Transform root)
{
    private sealed record Value(SceneObject Object, Component? Component, MemberAccess? Member);

    private readonly Dictionary<string, int> _boneOf = [];
    private readonly Dictionary<(string, string, string), int> _valueOf = [];
    private readonly Dictionary<AnimationClip, ClipBinding> _clips = [];
    private readonly List<Transform> _bones = [];
    private readonly List<string> _paths = [];
    private readonly List<Channels> _moved = [];
    private readonly List<BonePose> _rest = [];
    private readonly List<Value> _values = [];
    private readonly List<float> _restValues = [];

    public int BoneCount => _bones.Count;
    public int ValueCount => _values.Count;
    public ReadOnlySpan<BonePose> Rest => CollectionsMarshal.AsSpan(_rest);
    public ReadOnlySpan<float> RestValues => CollectionsMarshal.AsSpan(_restValues);

    /// <summary>The number of the animated object itself; -1 when no clip moves it.</summary>
    public int Root => _boneOf.GetValueOrDefault("", -1);

    public ClipBinding Bind(AnimationClip clip)
    {
        if (_clips.TryGetValue(clip, out ClipBinding? known) && known.Version == clip.Version) return known;
        TransformTrack[] transforms = clip.Transforms;
        ValueTrack[] values = clip.Values;
        var binding = new ClipBinding(clip.Version, new int[transforms.Length], new int[values.Length]);
        for (int i = 0; i < transforms.Length; i++) binding.Bones[i] = BoneOf(transforms[i]);
        for (int i = 0; i < values.Length; i++) binding.Values[i] = ValueOf(clip, values[i]);
        return _clips[clip] = binding;
    }

    /// <summary>The bones that lie on or below one of the named ones.</summary>
    public bool[] MaskOf(string[] names)
    {
        var mask = new bool[_bones.Count];
        for (int i = 0; i < mask.Length; i++)
            foreach (string name in names) mask[i] |= LiesIn(_paths[i], name);
        return mask;
    }

    private static bool LiesIn(ReadOnlySpan<char> path, string name)
    {
        foreach (Range part in path.Split('/'))
            if (path[part].SequenceEqual(name)) return true;
        return false;
    }

    /// <summary>Gives the objects all places and values that any clip moves.</summary>
    /// <param name="withoutRootPosition">for root motion, which is told instead</param>
    public void Write(Pose pose, bool withoutRootPosition)
    {
        for (int i = 0; i < _bones.Count; i++)
            WriteBone(i, pose, withoutRootPosition && i == Root ? _moved[i] & ~Channels.Position : _moved[i]);
        for (int i = 0; i < _values.Count; i++) WriteValue(i, pose.Values[i]);
    }

    /// <summary>Only what the pose itself moves.</summary>
    public void WriteMoved(Pose pose)
    {
        for (int i = 0; i < _bones.Count; i++) WriteBone(i, pose, pose.MovedAt(i));
        for (int i = 0; i < _values.Count; i++)
            if (pose.MovesValue(i)) WriteValue(i, pose.Values[i]);
    }

    /// <summary>What the objects show now.</summary>
    public void Read(Pose pose)
    {
        pose.Clear(this);
        for (int i = 0; i < _bones.Count; i++)
            if (!_bones[i].IsDestroyed) pose.Bones[i] = PlaceOf(_bones[i]);
        for (int i = 0; i < _values.Count; i++)
            if (!_values[i].Object.IsDestroyed) pose.Values[i] = NumberOf(_values[i]);
    }

    private void WriteBone(int index, Pose pose, Channels channels)
    {
        Transform bone = _bones[index];
        if (bone.IsDestroyed) return;
        ref readonly BonePose place = ref pose.Bones[index];
        if ((channels & Channels.Rotation) != 0) bone.LocalRotation = place.Rotation;
        if ((channels & Channels.Scale) != 0) bone.LocalScale = place.Scale;
        if ((channels & Channels.Position) != 0) bone.LocalPosition = place.Position;
    }

    private void WriteValue(int index, float value)
    {
        Value target = _values[index];
        if (target.Object.IsDestroyed) return;
        if (target.Member is null) target.Object.SetActive(value > 0.5f);
        else if (!target.Component!.IsDestroyed) target.Member.Set(target.Component, value);
    }

    private static BonePose PlaceOf(Transform bone) =>
        new() { Position = bone.LocalPosition, Rotation = bone.LocalRotation, Scale = bone.LocalScale };

    private static float NumberOf(Value value) =>
        value.Member is null ? value.Object.ActiveSelf ? 1 : 0 : value.Component!.IsDestroyed ? 0 : value.Member.Get(value.Component);

    private int BoneOf(TransformTrack track)
    {
        if (!_boneOf.TryGetValue(track.Path, out int bone))
        {
            Transform? found = Find(track.Path);
            bone = found is null ? -1 : _bones.Count;
            _boneOf[track.Path] = bone;
            if (found is not null)
            {
                _bones.Add(found);
                _paths.Add(track.Path);
                _moved.Add(Channels.None);
                _rest.Add(PlaceOf(found));
            }
        }
        if (bone < 0) return bone;
        if (track.Positions is not null) _moved[bone] |= Channels.Position;
        if (track.Rotations is not null) _moved[bone] |= Channels.Rotation;
        if (track.Scales is not null) _moved[bone] |= Channels.Scale;
        return bone;
    }

    private int ValueOf(AnimationClip clip, ValueTrack track)
    {
        (string, string, string) key = (track.Path, track.Component, track.Member);
        if (_valueOf.TryGetValue(key, out int value)) return value;
        value = -1;
        if (Find(track.Path)?.SceneObject is { } o)
        {
            if (track.Component.Length == 0) value = Add(new Value(o, null, null));
            else if (ComponentOf(o, track.Component) is { } component)
            {
                if (MemberAccess.Of(component.GetType(), track.Member) is { } member) value = Add(new Value(o, component, member));
                else Log.Error($"Clip \"{clip.Name}\": {track.Component} has no number or flag \"{track.Member}\".");
            }
        }
        return _valueOf[key] = value;
    }

    private int Add(Value target)
    {
        _values.Add(target);
        _restValues.Add(NumberOf(target));
        return _values.Count - 1;
    }

    private Transform? Find(string path) => path.Length == 0 ? root : root.Find(path);

    private static Component? ComponentOf(SceneObject o, string name)
    {
        for (int i = 0; i < o.ComponentCount; i++)
            for (Type? type = o.GetComponentAt(i).GetType(); type is not null && type != typeof(Component); type = type.BaseType)
                if (type.Name == name) return o.GetComponentAt(i);
        return null;
    }
}
