namespace Lanternwood.Game;

// What circles the hero. Stand-ins, until the templates are there.
partial class SkillManager {
    public List<ElementAttribute>? skillElementList;
    public float skillElementCd;

    public void CreateBallSword(string prbName, ElementAttribute attribute, int damage, bool isAdd, OrbitHolder type) { }
    public void GetEulerAngles(Node parentTrans) { }
    public void PushElenmentHammer() { }
}
