/*
 * Times two parts of a particle frame apart from each other: moving the particles, and describing
 * them in a render list. All systems are copies of one template, and both steps work on the same
 * systems.
 */
namespace Engine.Bench;

/// <summary>Forty effects of fifty particles each, with everything over life that effects commonly use.</summary>
internal static class ParticleBench
{
    private const int Systems = 40;

    public static void Run()
    {
        Loop.Reset();
        SceneObject template = Resources.Read("""
            Fx
              + ParticleSystem Rate=50 StartLifetime=0.9..1.1 StartSize=0.2..0.4 StartSpeed=1..3 Shape=Cone Gravity=-0.1 Drag=0.5 Noise=0.3 Space=World
                  SizeOverLifetime = [(0 0.2) (0.3 1) (1 0)]
                  ColorOverLifetime = [0 #FFFFFFFF, 0.5 #FFAA44FF, 1 #FFFFFF00]
              + ParticleRenderer
            """);
        ParticleSystem[] systems = [.. Enumerable.Range(0, Systems)
            .Select(_ => EngineObject.Copy(template).GetComponent<ParticleSystem>()!)];
        ParticleRenderer[] renderers = [.. systems.Select(static s => s.GetComponent<ParticleRenderer>()!)];
        foreach (ParticleRenderer renderer in renderers) renderer.SharedMaterial = new Material(Shader.Stage);
        // Two seconds outlast the longest lifetime of 1.1, so particles already die as fast as
        // they are born when measuring begins; the title's count is also read after this.
        foreach (ParticleSystem system in systems) system.Simulate(2);
        Measure.Step($"moving {systems.Sum(static s => s.ParticleCount):N0} particles of {Systems} systems", () =>
        {
            foreach (ParticleSystem system in systems) system.Simulate(1 / 30f);
        });
        var list = new RenderList();
        Measure.Step("describing them to the renderer", () =>
        {
            // Without clearing, the list would grow with each call and the step would measure
            // something else every time.
            list.Clear();
            foreach (ParticleRenderer renderer in renderers) renderer.AddTo(list);
        });
    }
}
