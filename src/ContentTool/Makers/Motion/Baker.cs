namespace Vandrix.ContentTool;

/// <summary>All frames of a clip on one hero.</summary>
public static class Baker
{
    public static Stance[] Bake(Rig rig, Clip clip, Prop prop)
    {
        var sway = new Sway(rig);
        var stride = new Stride(clip, rig.Build.Leg);
        // What spins looks the same after half a turn: so many make a round of a loop.
        float spinning = 5 + MathF.Abs(clip.Speed) * 4, spun = 0;
        if (clip.Loops) spinning = MathF.Max(1, MathF.Round(spinning * clip.Frames / 180)) * 180 / clip.Frames;
        var frames = new Stance[clip.Frames + 1];
        Stance? stance = null;
        // One round ahead lets the cloth find its swing.
        for (int f = -(clip.Loops ? clip.Frames * 2 : 30); f <= clip.Frames; f++)
        {
            Pose pose = stride.Fit(clip.At(clip.Loops ? f : Math.Max(f, 0)));
            stance = Solver.Solve(rig, pose, prop, f > 0 && clip.Strikes(f) ? null : stance);
            sway.Step(stance, MathF.Max(clip.Speed, -1) / 30);      // going back, the cloth would fly through the face
            if (f > 0) spun += spinning * (1 - pose["drop"]);
            stance.Turns[rig["weapon1spin"]] *= Quaternion.CreateFromAxisAngle(rig.SpinAxis, spun * Degree);
            if (f >= 0) frames[f] = stance;
        }
        return frames;
    }
}
