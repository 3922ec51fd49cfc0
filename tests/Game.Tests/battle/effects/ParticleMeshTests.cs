/*
 * Builds small particle effects from text and checks which entry of the mesh list is in use, by
 * age in one test and by the band given to the LOD component in the other. Both share the same
 * four-mesh effect text, to which each test appends its own component.
 */
namespace Game.Tests;

/// <summary>Which mesh a particle is drawn with.</summary>
public sealed class ParticleMeshTests
{
    private const string Particles = """
        Effect
          + ParticleSystem Loop=false Rate=0 Burst=(0 1) StartLifetime=1
          + ParticleRenderer Meshes=[fx/hoop, fx/whirl, fx/screw, fx/crown]

        """;

    /// <summary>
    /// At 30 steps a second and a life of one second, 9 frames are age 0.3, and 0.3 * 4 meshes
    /// gives index 1. In the last case index 9 ends as 3, the last mesh, and the event listed last
    /// wins although 0.5 has passed too.
    /// </summary>
    [TestCase("", 9, 1)]
    [TestCase("", 27, 3)]
    [TestCase("Events=[(NormalizedTime=0 MeshIndex=2), (NormalizedTime=0.5 MeshIndex=0)]", 9, 2)]
    [TestCase("Events=[(NormalizedTime=0 MeshIndex=2), (NormalizedTime=0.5 MeshIndex=0)]", 21, 0)]
    [TestCase("Events=[(NormalizedTime=0.5 MeshIndex=1), (NormalizedTime=0 MeshIndex=9)]", 21, 3)]
    public void A_particle_changes_its_mesh_as_it_ages(string events, int frames, int mesh)
    {
        using var stage = new Engine.Testing.Stage();
        SceneObject effect = EngineObject.Copy(Resources.Read($"{Particles}  + ParticleSystemMeshAnimation {events}\n"));
        stage.Step(frames);
        var particles = new LivingParticle[1];
        Assert.That((effect.GetComponent<ParticleSystem>()!.GetParticles(particles), particles[0].MeshIndex), Is.EqualTo((1, mesh)));
    }

    /// <summary>
    /// Band 5 lies past the three listed meshes and takes the last of them.
    /// </summary>
    [TestCase(0, "fx/crown")]
    [TestCase(5, "fx/hoop")]
    public void Far_bands_keep_the_last_mesh(int band, string mesh)
    {
        using var stage = new Engine.Testing.Stage();
        SceneObject effect = EngineObject.Copy(Resources.Read(
            $"{Particles}  + KyBattleFxParticleSystemLod items=[(ParticleSystemRenderer=. Meshes=[fx/crown, fx/whirl, fx/hoop])]\n"));
        effect.GetComponent<KyBattleFxParticleSystemLod>()!.OnStateChanged(band);
        Assert.That(effect.GetComponent<ParticleRenderer>()!.Mesh, Is.SameAs(Resources.Load<Mesh>("meshes/" + mesh)));
    }
}
