/*
 * Builds a pose as weighted sums and keeps beside each sum the share of weight that went into it.
 * Clear starts the sums at zero, the Add methods pile up clips or other poses, and Finish fills
 * missing weight and brings rotations back to unit length; until then the numbers are no usable
 * places. A finished pose can be added to another, or laid over a lower one with Cover, which
 * reads the shares to see what to leave alone. The asChange flag must be the same in all these
 * steps, since changes and places are summed and filled up differently.
 */
namespace Engine;

/// <summary>
/// The places and values of a whole <see cref="AnimatedTree"/>, mixed from weighted clips. What no clip of the mix moves
/// has no share in it and leaves the layers below as they are.
/// </summary>
internal sealed class Pose
{
    /// <summary>
    /// The sum of the weights mixed into each channel of one bone. 0 means untouched, and Finish
    /// lifts anything above 0 to 1.
    /// </summary>
    private struct Shares { public float Position, Rotation, Scale; }

    private Shares[] _shares = [];
    private float[] _valueShares = [];
    /// <summary>
    /// The counts in use. The arrays may be longer, so loops go by these and not by the arrays'
    /// lengths.
    /// </summary>
    private int _bones, _values;

    /// <summary>
    /// Clear may put a larger array here, so a reference kept from before can go stale.
    /// </summary>
    public BonePose[] Bones = [];
    public float[] Values = [];

    public void Clear(AnimatedTree tree)
    {
        (_bones, _values) = (tree.BoneCount, tree.ValueCount);
        // Grows with some room to spare and never shrinks. The old content need not be copied, as
        // everything in use is zeroed next.
        if (Bones.Length < _bones) (Bones, _shares) = (new BonePose[_bones + 16], new Shares[_bones + 16]);
        if (Values.Length < _values) (Values, _valueShares) = (new float[_values + 8], new float[_values + 8]);
        Array.Clear(Bones, 0, _bones);
        Array.Clear(_shares, 0, _bones);
        Array.Clear(Values, 0, _values);
        Array.Clear(_valueShares, 0, _values);
    }

    /// <summary>
    /// The shares stay 0, so the pose holds full places while MovedAt and MovesValue report nothing
    /// as moved.
    /// </summary>
    public void SetToRest(AnimatedTree tree)
    {
        Clear(tree);
        tree.Rest.CopyTo(Bones);
        tree.RestValues.CopyTo(Values);
    }

    /// <summary>Which parts of a bone's place the mix moves.</summary>
    public Channels MovedAt(int bone)
    {
        ref readonly Shares has = ref _shares[bone];
        return (has.Position > 0 ? Channels.Position : 0)
            | (has.Rotation > 0 ? Channels.Rotation : 0)
            | (has.Scale > 0 ? Channels.Scale : 0);
    }

    public bool MovesValue(int value) => _valueShares[value] > 0;

    /// <param name="seconds">within the clip</param>
    /// <param name="asChange">mixes what differs from the clip's first frame, for additive layers</param>
    public void Add(AnimationClip clip, ClipBinding binding, float seconds, float weight, bool asChange)
    {
        // A moment before the start counts as the first frame. At 30 frames a second, 0.55 seconds
        // gives 16.5: frame 16, and half of the way to frame 17.
        float at = MathF.Max(0, seconds * clip.FrameRate);
        int frame = (int)at;
        float part = at - frame;
        TransformTrack[] tracks = clip.Transforms;
        for (int i = 0; i < tracks.Length; i++)
        {
            // The binding runs parallel to the clip's tracks; a negative entry means the track has
            // no bone here and is passed over.
            int bone = binding.Bones[i];
            if (bone < 0) continue;
            TransformTrack track = tracks[i];
            ref BonePose pose = ref Bones[bone];
            ref Shares shares = ref _shares[bone];
            if (track.Rotations is { } rotations)
            {
                Quaternion rotation = At(rotations, frame, part, clip.IsLooping);
                // The turn since the first frame, seen from the bone itself, which is why Cover
                // multiplies it on the right. The conjugate is the inverse only for rotations of
                // unit length.
                if (asChange) rotation = Quaternion.Conjugate(rotations[0]) * rotation;
                Mix(ref pose.Rotation, rotation, weight);
                shares.Rotation += weight;
            }
            if (track.Positions is { } positions)
            {
                Vector3 position = At(positions, frame, part, clip.IsLooping);
                pose.Position += (asChange ? position - positions[0] : position) * weight;
                shares.Position += weight;
            }
            if (track.Scales is { } scales)
            {
                Vector3 scale = At(scales, frame, part, clip.IsLooping);
                // Scales change by a factor, not a difference, so "no change" is 1 here and 0 for
                // positions.
                pose.Scale += (asChange ? Ratio(scale, scales[0]) : scale) * weight;
                shares.Scale += weight;
            }
        }
        ValueTrack[] values = clip.Values;
        for (int i = 0; i < values.Length; i++)
        {
            int value = binding.Values[i];
            if (value < 0) continue;
            Values[value] += (values[i].Curve.Evaluate(seconds) - (asChange ? values[i].Curve.Evaluate(0) : 0)) * weight;
            _valueShares[value] += weight;
        }
    }

    /// <summary>Mixes a finished pose in.</summary>
    public void Add(Pose other, float weight)
    {
        // The two poses may have been cleared for trees of different sizes; only the bones both
        // have are mixed.
        for (int i = 0; i < Math.Min(_bones, other._bones); i++)
        {
            ref readonly BonePose from = ref other.Bones[i];
            ref readonly Shares has = ref other._shares[i];
            if (has.Rotation > 0) Mix(ref Bones[i].Rotation, from.Rotation, weight);
            if (has.Position > 0) Bones[i].Position += from.Position * weight;
            if (has.Scale > 0) Bones[i].Scale += from.Scale * weight;
            // In a finished pose a share is 1 or 0, so this adds the plain weight or nothing.
            _shares[i].Rotation += has.Rotation * weight;
            _shares[i].Position += has.Position * weight;
            _shares[i].Scale += has.Scale * weight;
        }
        for (int i = 0; i < Math.Min(_values, other._values); i++)
        {
            if (other._valueShares[i] <= 0) continue;
            Values[i] += other.Values[i] * weight;
            _valueShares[i] += weight;
        }
    }

    /// <summary>Fills up what only a part of the mix moves with the places at rest.</summary>
    public void Finish(AnimatedTree tree, bool asChange)
    {
        ReadOnlySpan<BonePose> rest = tree.Rest;
        for (int i = 0; i < _bones; i++)
        {
            ref BonePose pose = ref Bones[i];
            ref Shares shares = ref _shares[i];
            if (shares.Rotation > 0)
            {
                // A bone turned only by a clip of weight 0.3 gets 0.7 of its rest rotation, or of
                // no turn at all for changes.
                if (Lacks(ref shares.Rotation, out float missing))
                    Mix(ref pose.Rotation, asChange ? Quaternion.Identity : rest[i].Rotation, missing);
                // A weighted sum of differing rotations is shorter than 1 and must be stretched
                // back. One close to zero has no direction left to stretch.
                float length = pose.Rotation.LengthSquared();
                pose.Rotation = length > 1e-8f ? pose.Rotation * (1 / MathF.Sqrt(length)) : rest[i].Rotation;
            }
            // Lacks has to run before asChange is asked, because it also sets the share to 1. A
            // missing change of position is zero, so nothing needs adding.
            if (shares.Position > 0 && Lacks(ref shares.Position, out float lacking) && !asChange)
                pose.Position += rest[i].Position * lacking;
            if (shares.Scale > 0 && Lacks(ref shares.Scale, out lacking)) pose.Scale += (asChange ? Vector3.One : rest[i].Scale) * lacking;
        }
        for (int i = 0; i < _values; i++)
            if (_valueShares[i] > 0 && Lacks(ref _valueShares[i], out float lacking) && !asChange)
                Values[i] += tree.RestValues[i] * lacking;
    }

    /// <summary>Takes what the mix moves a part of the way from another pose, which knows all of it.</summary>
    public void FadeFrom(Pose before, float part)
    {
        // Shares are neither asked nor changed here, so both poses need real places for the bones
        // they have in common. A part of 0 gives the other pose, 1 keeps this one.
        for (int i = 0; i < Math.Min(_bones, before._bones); i++)
        {
            ref BonePose pose = ref Bones[i];
            ref readonly BonePose from = ref before.Bones[i];
            pose.Rotation = Quaternion.Lerp(from.Rotation, pose.Rotation, part);
            pose.Position = Vector3.Lerp(from.Position, pose.Position, part);
            pose.Scale = Vector3.Lerp(from.Scale, pose.Scale, part);
        }
        for (int i = 0; i < Math.Min(_values, before._values); i++) Values[i] = float.Lerp(before.Values[i], Values[i], part);
    }

    /// <summary>Lays a finished pose of an upper layer over this one.</summary>
    public void Cover(Pose layer, float weight, bool[]? mask, bool asChange)
    {
        // The layer must have been cleared for a tree with at least as many bones and values, and
        // a mask needs an entry for each bone. This pose's own shares stay as they were.
        for (int i = 0; i < _bones; i++)
        {
            if (mask is not null && !mask[i]) continue;
            ref readonly Shares has = ref layer._shares[i];
            ref readonly BonePose over = ref layer.Bones[i];
            ref BonePose pose = ref Bones[i];
            if (asChange)
            {
                // Changes go on top of what is there, scaled down by fading them from "no change":
                // the identity for turns, 1 for scales.
                if (has.Rotation > 0) pose.Rotation *= Quaternion.Lerp(Quaternion.Identity, over.Rotation, weight);
                if (has.Position > 0) pose.Position += over.Position * weight;
                if (has.Scale > 0) pose.Scale *= Vector3.Lerp(Vector3.One, over.Scale, weight);
                continue;
            }
            if (has.Rotation > 0) pose.Rotation = weight >= 1 ? over.Rotation : Quaternion.Lerp(pose.Rotation, over.Rotation, weight);
            if (has.Position > 0) pose.Position = Vector3.Lerp(pose.Position, over.Position, weight);
            if (has.Scale > 0) pose.Scale = Vector3.Lerp(pose.Scale, over.Scale, weight);
        }
        // The mask holds for bones only. With 2 below, 6 in the layer and weight 0.25, a place
        // gives 3 and a change gives 3.5.
        for (int i = 0; i < _values; i++)
            if (layer._valueShares[i] > 0)
                Values[i] = asChange ? Values[i] + layer.Values[i] * weight : float.Lerp(Values[i], layer.Values[i], weight);
    }

    /// <summary>The position of one bone that a clip gives at a moment, for root motion.</summary>
    public static Vector3 PositionOf(AnimationClip clip, int track, float seconds)
    {
        // The track must have positions. StatePlay.RootWay picks such a track and takes the
        // difference of two moments, so the position is left as the clip has it.
        float at = MathF.Max(0, seconds * clip.FrameRate);
        return At(clip.Transforms[track].Positions!, (int)at, at - (int)at, clip.IsLooping);
    }

    private static Vector3 At(Vector3[] frames, int frame, float part, bool loops)
    {
        int last = frames.Length - 1;
        // A looping clip blends its last frame back into the first: with 5 frames, 4.5 lies
        // halfway between frames 4 and 0. Without looping, or from 5 on, the last frame holds.
        // There must be at least one frame.
        if (frame >= last && (!loops || last == 0 || frame > last)) return frames[last];
        return Vector3.Lerp(frames[frame], frames[frame == last ? 0 : frame + 1], part);
    }

    private static Quaternion At(Quaternion[] frames, int frame, float part, bool loops)
    {
        int last = frames.Length - 1;
        if (frame >= last && (!loops || last == 0 || frame > last)) return frames[last];
        // Lerp takes the shorter way round and gives unit length, so the blended rotation is fit
        // for Mix.
        return Quaternion.Lerp(frames[frame], frames[frame == last ? 0 : frame + 1], part);
    }

    /// <summary>
    /// A quaternion and its negative are the same rotation, yet added up they would cancel out. The
    /// sign of the dot product brings each one to the side of the sum; a sum still at zero takes
    /// the first as it is.
    /// </summary>
    private static void Mix(ref Quaternion sum, Quaternion rotation, float weight) =>
        sum += rotation * (Quaternion.Dot(sum, rotation) < 0 ? -weight : weight);

    /// <summary>How much the weights of a mix fall short of 1; from then on they count as whole.</summary>
    private static bool Lacks(ref float share, out float missing)
    {
        // A share of 1 or more lacks nothing, and the small margin keeps rounding errors from
        // counting as a gap.
        missing = 1 - share;
        share = 1;
        return missing > 0.0001f;
    }

    /// <summary>
    /// An axis that starts at 0 has no ratio and counts as unchanged; otherwise 3 from a first
    /// frame of 2 gives 1.5.
    /// </summary>
    private static Vector3 Ratio(Vector3 scale, Vector3 of) =>
        new(of.X == 0 ? 1 : scale.X / of.X, of.Y == 0 ? 1 : scale.Y / of.Y, of.Z == 0 ? 1 : scale.Z / of.Z);
}
