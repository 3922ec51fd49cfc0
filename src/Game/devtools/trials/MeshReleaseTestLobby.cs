/*
 * Wires debug buttons at the start of the scene. The first frees the resources of the other lobby
 * heroes, the next unloads unused assets, and the last shows the names of the skinned mesh
 * renderers that are still found, so that the effect can be checked.
 */
namespace Vandrix;

/// <summary>Releases what the other heroes of a lounge hold in memory, and lists the meshes that are left.</summary>
public sealed class MeshReleaseTestLobby : Component
{
    public Button m_btnRelease = null!, m_btnDisplayUseMemory = null!, m_btnUnloadAssets = null!, m_btnDisplayMeshes = null!;

    protected override void StartStep()
    {
        m_btnRelease.Click.Add(Release);
        m_btnUnloadAssets.Click.Add(static () => Scenes.UnloadUnusedAssets());
        m_btnDisplayMeshes.Click.Add(ListMeshes);
    }

    private static void Release()
    {
        KyLobbyMain lounge = KyLobbyMain.Instance;
        List<KyBattleHeroControl> heroes = KyBattleController.GetAllPlayer();
        // Counting down keeps the remaining indices valid should a release shorten the list.
        for (int i = heroes.Count - 1; i >= 0; i--)
            if (heroes[i] is KyLobbyHeroControl hero && hero != lounge.OwnerHero) lounge.LobbyFactoryLink.ReleaseHeroResources(hero);
        // The unload comes a frame later, after the loop has let go of the heroes' resources.
        KyRoutineCommon.CallWaitForOneFrame(static () => Scenes.UnloadUnusedAssets());
    }

    private static void ListMeshes()
    {
        List<SkinnedMeshRenderer> renderers = SceneObject.FindAll<SkinnedMeshRenderer>();
        string names = string.Concat(renderers.Select(static renderer => renderer.Name + "\n"));
        OutgameDialogManager.Instance.ShowInfomationDialog("meshes", names, null, null);
    }
}
