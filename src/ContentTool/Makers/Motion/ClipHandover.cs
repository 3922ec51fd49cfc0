namespace Vandrix.ContentTool;

/// <summary>Turns a baked motion into the game's own clip.</summary>
public static class ClipHandover
{
    private const float Still = 0.00002f;

    /// <summary>Every bone that moves; cloth and hair swing along.</summary>
    public static AnimationClip ToClip(Figure figure, Clip clip)
    {
        Rig rig = figure.Rig;
        Stance[] frames = Baker.Bake(rig, clip, figure.Prop);
        var tracks = new List<TransformTrack>();
        var paths = new string[rig.Bones.Count];
        for (int bone = 0; bone < paths.Length; bone++)
        {
            (string name, int parent, _) = rig.Bones[bone];
            paths[bone] = parent < 0 ? name : $"{paths[parent]}/{name}";
            Quaternion[] turns = [.. frames.Select(frame => Handover.Mirrored(frame.LocalTurn(bone)))];
            for (int f = 1; f < turns.Length; f++) if (Quaternion.Dot(turns[f], turns[f - 1]) < 0) turns[f] = -turns[f];
            Vector3[] places = [.. frames.Select(frame => Handover.Mirrored(frame.LocalPlace(bone)))];
            Vector3 rest = Handover.Mirrored(rig.LocalRest(bone));
            bool moves = places.Any(place => Vector3.DistanceSquared(place, rest) > 1e-8f);
            bool rotates = turns.Any(turn => 1 - MathF.Abs(turn.W) > Still);
            if (moves || rotates) tracks.Add(new TransformTrack(paths[bone], moves ? places : null, rotates ? turns : null, null));
        }
        return new AnimationClip { Name = clip.Name, Length = clip.Frames / 30f, IsLooping = clip.Loops, Transforms = [.. tracks] };
    }
}
