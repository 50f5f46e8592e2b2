namespace Pimm.Game.Maps;

/// <summary>
/// Who keeps the layers of an editable map together, as the layers see it: what they share, and what lies beyond tiles,
/// from the player's level to bubbles and creatures.
/// </summary>
public interface ITileMapEditor
{
    /// <summary>The blocks.</summary>
    TileMapEdit m_tileMapEdit { get; }

    /// <summary>What covers the areas that aren't open yet.</summary>
    TileMapEdit m_tileClouds { get; }

    /// <summary>The marks on ground that isn't well.</summary>
    TileMapEdit m_tileHealth { get; }

    TileGround Ground { get; }

    /// <summary>All placed blocks by their objects, in the order in which they came.</summary>
    OrderedDictionary<SceneObject, OrientedBlock> AllBlocks { get; }

    /// <summary>Where blocks on their way will stand.</summary>
    Flights m_Uneditables { get; }

    /// <summary>The selected block, which may be in the player's hand.</summary>
    SceneObject? CurBlock { get; }

    /// <summary>Is this another player's base?</summary>
    bool IsGuest { get; }

    /// <summary>An option: what a merge has made may merge again where it lands.</summary>
    bool EnableComoboCombine { get; }

    /// <summary>An option: a block only merges when it is put down on one like it.</summary>
    bool MustOverlapCombine { get; }

    /// <summary>How far the base is open: that of the player who is visited, on a visit.</summary>
    int GetBlockUnlockLV();

    int GetPlayerLV();

    /// <summary>Wants parts of the map to be saved.</summary>
    void SaveMap(SaveMapFlags flags);

    /// <summary>Gives a block the operations that its element has.</summary>
    void StartOperations(SceneObject block, TileMapEdit layer);

    /// <summary>Has the bag room for what these elements merge into? If asked to, tells the player that it hasn't.</summary>
    bool HasRoomFor(int element, bool tell);

    /// <summary>Counts for the player's tasks.</summary>
    void CountForTask(int type);

    /// <summary>Tells how many blocks have just become something better together.</summary>
    void TellMerged(int count);

    /// <summary>Tells how far the player has got in something.</summary>
    void TellReached(int type, int level);

    /// <summary>Asks the server for what merged elements are worth.</summary>
    void SendGetAward(int blockId, int iBlockNum, int iGetAwardNum);

    /// <summary>Puts an element into a bubble near a place of the map.</summary>
    SceneObject CreateElementBubble(int blockId, Vector3 position);

    /// <summary>Puts a creature near a place of the map; null when there is no such element.</summary>
    SceneObject? CreateElementPimm(int blockId, Vector3 position);

    /// <summary>Lets health out that looks for ground to heal.</summary>
    void CreateTreatBubble(Vector3 position, int healthPoint);

    /// <summary>Shows a bar over a mark on the ground for some seconds.</summary>
    void ShowHealthBar(SceneObject mark, float seconds);

    /// <summary>Lets a beam of light fall on something new.</summary>
    void AddBornEffect(SceneObject newBlock);

    /// <summary>The player has got an element, perhaps for the first time.</summary>
    void CheckFindNewElement(int blockId);
}
