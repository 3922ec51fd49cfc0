namespace Vandrix.ContentTool;

/// <summary>Looks through every frame of every clip of a hero for what a player would notice. Each finding is a sentence.</summary>
public static class MotionCheck
{
    /// <summary>In metres.</summary>
    private const float Tolerance = 0.03f;

    public static IEnumerable<string> Of(Figure hero, ClipBook book)
    {
        Rig rig = hero.Rig;
        int[] feet = [rig["LeftFoot"], rig["RightFoot"], rig["LeftToeBase"], rig["RightToeBase"]];
        Vertex[] points = [.. hero.Model.Vertices.DistinctBy(static v => v.Position)];
        Vertex[] soles = Array.FindAll(points, v => feet.Contains(v.Skin.A) && v.Skin.ShareA > 0.9f);
        Vertex[] held = Array.FindAll(points, v => rig.IsHeld(v.Skin.A) && hero.Shows(v.Skin.A));
        bool dashes = hero.Recipe.Of("role").Style == "sprinter";
        foreach (string name in book.Names.Where(name => dashes || name is not ("dash" or "dash_attack")))
        {
            Clip clip = book[name, hero.Manner];
            Stance[] frames = Baker.Bake(hero.Rig, clip, hero.Prop);
            foreach (string finding in Floor(soles, held, clip, frames).Concat(Flips(hero, clip, frames)).Concat(Slips(hero, clip, frames)))
                yield return $"{hero.Recipe.Name} {name}: {finding}";
            float load = frames.Min(frame => rig.LowestOfLoad(frame.Places[rig["Spine2"]], frame.Turns[rig["Spine2"]]));
            if (load < -Tolerance) yield return $"{hero.Recipe.Name} {name}: what the back carries is {-load * 100:0} cm in the ground";
        }
    }

    /// <summary>Soles and props that leave their place by more than the tolerance.</summary>
    private static IEnumerable<string> Floor(Vertex[] soles, Vertex[] held, Clip clip, Stance[] frames)
    {
        (float Height, int Frame) lowestSole = (float.MaxValue, 0);
        (float Height, int Frame) lowestProp = lowestSole;
        (float Height, int Frame) highestSole = (float.MinValue, 0);
        (float Height, int Frame) highestProp = highestSole;
        for (int f = 0; f < frames.Length; f++)
        {
            Matrix4x4[] bones = frames[f].Matrices();
            Pose pose = clip.At(f);
            float sole = Lowest(soles, bones), prop = Lowest(held, bones);
            if (sole < lowestSole.Height) lowestSole = (sole, f);
            if (prop < lowestProp.Height) lowestProp = (prop, f);
            if (pose["drop"] == 1 && prop > highestProp.Height) highestProp = (prop, f);
            // A foot that the pose puts on the ground must touch it.
            if (MathF.Min(pose["lf", 2], pose["rf", 2]) <= 0.001f && sole > highestSole.Height) highestSole = (sole, f);
        }
        if (lowestSole.Height < -Tolerance)
            yield return $"frame {lowestSole.Frame}: a sole {-lowestSole.Height * 100:0} cm below the ground";
        if (highestSole.Height > Tolerance)
            yield return $"frame {highestSole.Frame}: both soles {highestSole.Height * 100:0} cm above the ground";
        if (lowestProp.Height < -Tolerance)
            yield return $"frame {lowestProp.Frame}: the prop {-lowestProp.Height * 100:0} cm in the ground";
        if (highestProp.Height > Tolerance)
            yield return $"frame {highestProp.Frame}: the dropped prop {highestProp.Height * 100:0} cm above the ground";
    }

    private static float Lowest(Vertex[] points, Matrix4x4[] bones)
    {
        float lowest = float.MaxValue;
        foreach (ref readonly Vertex v in points.AsSpan()) lowest = MathF.Min(lowest, Vector3.Transform(v.Position, bones[v.Skin.A]).Y);
        return lowest;
    }

    /// <summary>
    /// Joints that turn farther from one frame to the next than a body could, strikes left out: a sign that a limb flips over.
    /// </summary>
    private static IEnumerable<string> Flips(Figure hero, Clip clip, Stance[] frames, float degrees = 100)
    {
        for (int f = 1; f < frames.Length; f++)
            for (int bone = 0; bone < hero.Rig.Bones.Count; bone++)
            {
                string joint = hero.Rig.Bones[bone].Name;
                if (clip.Strikes(f) || joint.StartsWith("sway", StringComparison.Ordinal) || joint == "weapon1spin") continue;
                float angle = Maths.Angle(frames[f].LocalTurn(bone), frames[f - 1].LocalTurn(bone));
                if (angle > degrees) yield return $"frame {f}: {joint} turns by {angle:0} degrees";
            }
    }

    /// <summary>Standing feet that slip over the ground while the hero moves at the clip's own speed, by more than a share of it.</summary>
    private static IEnumerable<string> Slips(Figure hero, Clip clip, Stance[] frames, float share = 0.04f)
    {
        var travel = new Vector3(clip.Side, 0, clip.Speed);
        if (!clip.Loops || travel == default) yield break;
        foreach ((string foot, int toe) in new[] { ("lf", hero.Rig["LeftToeBase"]), ("rf", hero.Rig["RightToeBase"]) })
            for (int f = 1; f < frames.Length; f++)
                if (clip.Stands(foot, f - 1)
                    && clip.Stands(foot, f)
                    && (((frames[f].Places[toe] - frames[f - 1].Places[toe]) * 30 + travel) with { Y = 0 }).Length() is var slip
                    && slip > share * travel.Length())
                    yield return $"frame {f}: a standing foot slips by {slip:0.00} m/s of {travel.Length():0} m/s";
    }
}
