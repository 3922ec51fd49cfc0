namespace Vandrix;

// What comes towards the hero: walls, floating blocks and enemies, placed cell by cell ahead and used again from fixed pools.
public sealed partial class KyMiniGameZaveVurade
{
    public float m_gridSize = 64, m_scrollSpeed = 512;

    /// <summary>How far the world scrolls before the first things come, and where they appear.</summary>
    public float m_startCreatePos = 1024, m_offsetCreatePos = 704;
    public bool m_isCreateWall;

    /// <summary>Weights of what a cell holds.</summary>
    public float m_createNoneProbability = 0.4f, m_createWallProbability = 0.4f, m_createFloatProbability = 0.4f;
    public SceneObject m_templateWall = null!, m_templateFloatBlock = null!;
    public List<EnemyInfo> m_enemyInfoList = [];

    private readonly List<KyMiniGameZaveVuradeBlock> m_stageBlockList = [], m_floatBlockList = [];
    private readonly Dictionary<EnemyInfo, EnemyWork> m_enemyList = [];

    /// <summary>In the stage's units, so that the window's size changes nothing. The cells are filled up to the second one.</summary>
    private float m_scrollPos, m_lastCreateWallPos;
    private int m_useBlockIndex, m_usedBlockCount, m_useFloatBlockIndex, m_usedFloatBlockCount;

    /// <summary>The last cell that holds something has an enemy.</summary>
    private bool m_isCreateEnemy;

    private void CreatePools()
    {
        for (int i = 0; i < MAX_BLOCK_COUNT; i++)
        {
            AddCopy(m_templateWall, m_StageRootTrans, m_stageBlockList);
            AddCopy(m_templateFloatBlock, m_StageRootTrans, m_floatBlockList);
        }
        foreach (EnemyInfo kind in m_enemyInfoList)
        {
            EnemyWork work = m_enemyList[kind] = new EnemyWork();
            for (int i = 0; i < MAX_ENEMY_COUNT; i++) AddCopy(kind.template, m_EnemyRootTrans, work.enemys);
        }
    }

    private static void AddCopy<T>(SceneObject template, RectTransform parent, List<T> pool) where T : KyMiniGameZaveVuradeObj
    {
        SceneObject copy = Copy(template);
        T? found = copy.GetComponent<T>();
        if (found == null)
        {
            Destroy(copy);
            return;
        }
        copy.Transform.SetParent(parent, keepWorldPlacement: false);
        copy.SetActive(true);                           // it takes its parts when it is shown first
        copy.SetActive(false);
        pool.Add(found);
    }

    private void UpdateObj(float dt)
    {
        float way = m_scrollSpeed * dt;
        m_scrollPos += way;
        Vector2 floor = m_floorBlockImageTrans.AnchoredPosition;
        floor.X -= way;
        float half = -m_floorBlockImageTrans.Rect.Width * m_floorBlockImageTrans.LocalScale.X / 2;
        if (floor.X < half) floor.X -= half;
        m_floorBlockImageTrans.AnchoredPosition = floor;
        UpdateFloor(-way);
        UpdateEnemy(-way);
        CheckCreateNewObj(floor.X);
    }

    private void UpdateFloor(float aScrollDist)
    {
        m_usedBlockCount -= MoveBlocks(m_stageBlockList, m_useBlockIndex, m_usedBlockCount, aScrollDist);
        m_usedFloatBlockCount -= MoveBlocks(m_floatBlockList, m_useFloatBlockIndex, m_usedFloatBlockCount, aScrollDist);
    }

    /// <summary>The newest first.</summary>
    /// <returns>how many have left the picture</returns>
    private int MoveBlocks(List<KyMiniGameZaveVuradeBlock> pool, int next, int used, float way)
    {
        int gone = 0;
        for (int i = 0; i < used; i++)
        {
            KyMiniGameZaveVuradeBlock block = pool[(next - i + MAX_BLOCK_COUNT - 1) % MAX_BLOCK_COUNT];
            block.Move(way);
            if (block.PosX >= -4 * m_gridSize) continue;
            block.SceneObject.SetActive(false);
            gone++;
        }
        return gone;
    }

    private void UpdateEnemy(float aScrollDist)
    {
        foreach (EnemyInfo kind in m_enemyInfoList)
        {
            EnemyWork work = m_enemyList[kind];
            int gone = 0;
            for (int i = 0; i < work.useCount; i++)
            {
                KyMiniGameZaveVuradeEnemy enemy = work.enemys[(work.useIndex - 1 - i + work.enemys.Count) % work.enemys.Count];
                if (enemy.IsTrgDestroy) m_score += enemy.Score;
                enemy.Move(aScrollDist);
                if (enemy.PosX >= -4 * m_gridSize) continue;
                enemy.SceneObject.SetActive(false);
                gone++;
            }
            work.useCount -= gone;
        }
    }

    /// <summary>
    /// Fills the cells that come into reach. All of one call share one draw, whose running sum goes on from cell to cell.
    /// </summary>
    private void CheckCreateNewObj(float aFloorPos)
    {
        if (m_scrollPos - m_lastCreateWallPos < m_gridSize) return;
        float x = m_offsetCreatePos + aFloorPos % m_gridSize,
            total = m_createWallProbability + m_createNoneProbability + m_createFloatProbability;
        foreach (EnemyInfo kind in m_enemyInfoList) total += kind.probability;
        float drawn = Randoms.Range(0f, total), sum = 0;
        do
        {
            int width = m_isCreateWall ? FillCell(x, drawn, ref sum) : 1;
            m_lastCreateWallPos += m_gridSize * width;
            x += m_gridSize * width;
        }
        while (m_lastCreateWallPos < m_scrollPos);
    }

    /// <returns>how many cells it takes</returns>
    private int FillCell(float x, float drawn, ref float sum)
    {
        if (!m_isCreateEnemy)
        {
            foreach (EnemyInfo kind in m_enemyInfoList)
            {
                EnemyWork work = m_enemyList[kind];
                if (work.useCount == work.enemys.Count) continue;
                sum += kind.probability;
                if (drawn > sum) continue;
                PlaceEnemy(work, x + 1.5f * m_gridSize);
                return 2;
            }
        }
        sum += m_createWallProbability;
        if (drawn <= sum)
        {
            KyMiniGameZaveVuradeBlock wall = Take(m_stageBlockList, ref m_useBlockIndex, ref m_usedBlockCount, x);
            int width = Randoms.Range(1, 4);
            wall.SetSize(width, Randoms.Range(1, 4));
            return width;
        }
        sum += m_createFloatProbability;
        if (drawn <= sum)
        {
            KyMiniGameZaveVuradeBlock block = Take(m_floatBlockList, ref m_useFloatBlockIndex, ref m_usedFloatBlockCount, x);
            int width = Randoms.Range(1, 4), height = Randoms.Range(1, 4);
            block.SetFloatSize(width, height, Randoms.Range(2, 4));
            return width;
        }
        return 1;
    }

    private KyMiniGameZaveVuradeBlock Take(List<KyMiniGameZaveVuradeBlock> pool, ref int next, ref int used, float x)
    {
        KyMiniGameZaveVuradeBlock block = pool[next];
        block.SceneObject.SetActive(true);
        block.SetPos(x, m_gridSize);
        next = (next + 1) % MAX_BLOCK_COUNT;
        used = Math.Min(used + 1, MAX_BLOCK_COUNT);
        m_isCreateEnemy = false;
        return block;
    }

    private void PlaceEnemy(EnemyWork work, float x)
    {
        KyMiniGameZaveVuradeEnemy enemy = work.enemys[work.useIndex];
        enemy.SceneObject.SetActive(true);
        enemy.SetPosX(x);
        enemy.ResetGame();
        work.useIndex = (work.useIndex + 1) % work.enemys.Count;
        work.useCount = Math.Min(work.useCount + 1, work.enemys.Count);
        m_isCreateEnemy = true;
    }

    private void ClearStage()
    {
        m_scrollPos = 0;
        m_lastCreateWallPos = m_startCreatePos;
        m_useBlockIndex = m_usedBlockCount = m_useFloatBlockIndex = m_usedFloatBlockCount = 0;
        m_isCreateEnemy = false;
        foreach (KyMiniGameZaveVuradeBlock block in m_stageBlockList) block.SceneObject.SetActive(false);
        foreach (KyMiniGameZaveVuradeBlock block in m_floatBlockList) block.SceneObject.SetActive(false);
        foreach (EnemyWork work in m_enemyList.Values)
        {
            work.useCount = work.useIndex = 0;
            foreach (KyMiniGameZaveVuradeEnemy enemy in work.enemys)
            {
                enemy.ResetGame();
                enemy.SceneObject.SetActive(false);
            }
        }
    }
}
