namespace Vandrix.ContentTool;

/// <summary>All frames of a clip on one hero.</summary>
public static class Baker
{
    public static Stance[] Bake(Rig rig, Clip clip, Prop prop)
    {
        var sway = new Sway(rig);
        var frames = new Stance[clip.Frames + 1];
        // One round ahead lets the cloth find its swing.
        for (int f = -(clip.Loops ? clip.Frames * 2 : 30); f <= clip.Frames; f++)
        {
            Stance stance = Solver.Solve(rig, clip.At(clip.Loops ? f : Math.Max(f, 0)), prop);
            sway.Step(stance, clip.Speed / 30);
            int spin = rig["weapon1spin"];
            stance.Turns[spin] *= Quaternion.CreateFromAxisAngle(rig.SpinAxis, f * (5 + clip.Speed * 4) * Degree);
            if (f >= 0) frames[f] = stance;
        }
        return frames;
    }
}
