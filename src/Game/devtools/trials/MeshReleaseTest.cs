/*
 * Loads a copy of a test model, destroys its mesh and unloads unused assets, each on its own
 * button. Load keeps the copy in m_instancedObject, where Release looks for the mesh, so Release
 * does nothing before a load has succeeded.
 */
namespace Vandrix;

/// <summary>Tries whether a figure's mesh leaves the memory when it is released.</summary>
public sealed class MeshReleaseTest : Component
{
    public Button m_btnLoad = null!, m_btnRelease = null!, m_btnDisplayUseMemory = null!, m_btnUnloadAssets = null!;
    public Button m_btnDisplayMeshes = null!;
    private SceneObject? m_instancedObject;

    protected override void StartStep()
    {
        m_btnLoad.Click.Add(Load);
        m_btnRelease.Click.Add(Release);
        m_btnUnloadAssets.Click.Add(static () => Scenes.UnloadUnusedAssets());
    }

    private void Load()
    {
        SceneObject? model = Resources.Load<SceneObject>("testmodel");
        if (model != null) m_instancedObject = Copy(model);
    }

    private void Release()
    {
        SkinnedMeshRenderer? renderer = m_instancedObject == null ? null : m_instancedObject.GetComponentInChildren<SkinnedMeshRenderer>();
        // Only the mesh is destroyed; the copy and its renderer stay. It is the shared mesh, so
        // other copies that use it lose it too.
        if (renderer != null) DestroyNow(renderer.SharedMesh);
    }
}
