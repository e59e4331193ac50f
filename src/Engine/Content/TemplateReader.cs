using System.Xml;
using System.Xml.Linq;

namespace Lanternwood.Engine;

/// <summary>
/// Reads a template's text. An element is a node: plain ("Node"), with a component ("Image"), or another template ("Use").
/// Its attributes are the node's and the component's fields; "has" lists further components; other elements in lower case
/// are fields too long for an attribute; "Inside" goes on in a node that is there already; all else are children.
/// </summary>
internal static class TemplateReader {
    /// <summary>A component type by name.</summary>
    public static Type? ComponentType(string name) => TypeNames.Find<Component>(name);

    public static Template Read(string xml, string path) {
        XElement? root = null;
        try { root = XDocument.Parse(xml, LoadOptions.SetLineInfo).Root; }
        catch (XmlException error) { Resources.ReportError(path + ".xml", error.LineNumber, error.Message); }
        return new Template(path, () => {
            if (root is null) return Unreadable.Make(path);
            var builder = new TreeBuilder(path);
            var node = builder.Node(root, null);
            if (root.Attribute("name") is null) node.Name = path[(path.LastIndexOf('/') + 1)..];
            node.Source = path;
            builder.Link(node);
            return node;
        });
    }

    /// <summary>Builds one tree. References to other nodes are resolved at the end, when all nodes exist.</summary>
    private sealed class TreeBuilder(string path) {
        private readonly List<Action<Node>> links = [];

        private void ReportError(XObject where, string what) => Resources.ReportError(path + ".xml", ((IXmlLineInfo)where).LineNumber, what);

        public void Link(Node top) {
            foreach (var link in links) link(top);
        }

        public Node Node(XElement element, Node? parent) {
            string kind = element.Name.LocalName;
            Component? component = null;
            Node node;
            if (kind == "Use") node = Nested(element);
            else {
                node = Engine.Node.Unplaced(kind);
                if (kind is not ("Node" or "Scene" or "Panel")) {
                    if (ComponentType(kind) is { } type) component = node.Add(type);
                    else ReportError(element, $"'{kind}' is no component");
                }
                else if (element.Attribute("type") is { } named) {
                    if (ComponentType(named.Value) is { } type) component = node.Add(type);
                    else ReportError(named, $"'{named.Value}' is no component");
                }
            }
            parent?.Adopt(node);
            Fill(element, node, parent, component);
            return node;
        }

        /// <summary>Applies an element's attributes and children to a node.</summary>
        private void Fill(XElement element, Node node, Node? parent, Component? component) {
            string kind = element.Name.LocalName;
            RectReader.Read(element, node, parent, (where, what) => ReportError(where, what));
            foreach (var attribute in element.Attributes()) {
                if (SelectsNode(attribute, kind)) continue;
                try {
                    if (!SetNode(node, attribute)) Set(component ?? OwnerOfField(node, attribute), attribute, node);
                }
                catch (Exception error) when (error is FormatException or OverflowException or InvalidCastException) {
                    ReportError(attribute, error.Message);
                }
            }
            foreach (var child in element.Elements()) {
                if (child.Name.LocalName == "has") {
                    foreach (var part in child.Elements()) ReadComponent(part, node);
                }
                else if (char.IsLower(child.Name.LocalName[0])) SetFromElement(component ?? OwnerOfField(node, child), child, node);
                else if (child.Name.LocalName == "Inside") Inside(child, node);
                else Node(child, node);
            }
        }

        /// <summary>Changes and fills a node that a used template brought along.</summary>
        private void Inside(XElement element, Node node) {
            string name = element.Attribute("node")?.Value ?? "";
            if ((node.Find(name) ?? FindByName(node, name)) is { } there) Fill(element, there, there.Parent, null);
            else ReportError(element, $"there is no '{name}' inside");
        }

        private static bool SelectsNode(XAttribute attribute, string kind) =>
            (kind, attribute.Name.LocalName) is ("Use", "template") or ("Inside", "node") or ("Node" or "Scene" or "Panel", "type");

        /// <summary>On a nested template an attribute means whichever component has such a field.</summary>
        private static Component? OwnerOfField(Node node, XObject named) {
            string name = named is XAttribute a ? a.Name.LocalName : ((XElement)named).Name.LocalName;
            return node.ComponentList.Find(c => Fields.Find(c.GetType(), name) is not null);
        }

        private Node Nested(XElement element) {
            string name = element.Attribute("template")?.Value ?? "";
            if (Templates.Load(name) is { } template) return template.Tree.CopyTree(null, static _ => { });
            ReportError(element, $"there is no template '{name}'");
            return Unreadable.Make(name.Length == 0 ? "Use" : name);
        }

        private void ReadComponent(XElement element, Node node) {
            if (ComponentType(element.Name.LocalName) is not { } type) {
                ReportError(element, $"'{element.Name.LocalName}' is no component");
                return;
            }
            var component = node.Get(type) is { } there && element.Parent!.Parent!.Name.LocalName is "Use" or "Inside" ? there : node.Add(type);
            foreach (var attribute in element.Attributes()) {
                try { Set(component, attribute, node); }
                catch (Exception error) when (error is FormatException or OverflowException or InvalidCastException) {
                    ReportError(attribute, error.Message);
                }
            }
            foreach (var child in element.Elements()) SetFromElement(component, child, node);
        }

        private bool SetNode(Node node, XAttribute attribute) {
            string value = attribute.Value;
            switch (attribute.Name.LocalName) {
                case "name": node.Name = value; return true;
                case "active": node.Active = (bool)Fields.Parse(typeof(bool), value)!; return true;
                case "survives": node.Survives = (bool)Fields.Parse(typeof(bool), value)!; return true;
                case "tag": node.Tag = value; return true;
                case "layer":
                    node.Layer = int.TryParse(value, out int number) ? number : Layers.Number(value);
                    if (node.Layer < 0) {
                        node.Layer = 0;
                        ReportError(attribute, $"there is no layer '{value}'");
                    }
                    return true;
                case "at": node.LocalPosition = (Vector3)Fields.Parse(typeof(Vector3), value)!; return true;
                case "turn": node.LocalEuler = (Vector3)Fields.Parse(typeof(Vector3), value)!; return true;
                case "scale": node.LocalScale = (Vector3)Fields.Parse(typeof(Vector3), value)!; return true;
                default: return RectReader.Knows(attribute.Name.LocalName);
            }
        }

        private void Set(Component? component, XAttribute attribute, Node node) {
            string name = attribute.Name.LocalName;
            if (component is null || Fields.Find(component.GetType(), name) is not { } field) {
                ReportError(attribute,
                    component is null ? $"nothing here has a field '{name}'" : $"{component.GetType().Name} has no field '{name}'");
                return;
            }
            SetValue(component, field, attribute.Value, node, attribute);
        }

        private void SetValue(object owner, Field field, string text, Node node, XObject where) {
            if (field.Type == typeof(EventList)) field.Set(owner, Events(text, owner as Component, node, where));
            else if (Fields.IsThing(field.Type)) links.Add(top => field.Set(owner, Resolve(field.Type, text, node, top, where)));
            else if (Fields.ItemType(field.Type) is { } item && Fields.IsThing(item))
                links.Add(top => {
                    var list = Fields.NewList(item);
                    string[] paths = text.Split('|', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
                    foreach (string path in paths) list.Add(Resolve(item, path, node, top, where));
                    field.Set(owner, Fields.Finish(field.Type, item, list));
                });
            else {
                try { field.Set(owner, Fields.Parse(field.Type, text)); }
                catch (FormatException) when (Fields.StandIn(field.Type, text) is { } standIn) {
                    field.Set(owner, standIn);
                    throw;
                }
            }
        }

        /// <summary>Calls between semicolons.</summary>
        private EventList Events(string text, Component? owner, Node node, XObject where) {
            var events = new EventList { Owner = owner ?? node.ComponentList.FirstOrDefault() };
            foreach (string call in text.Split(';', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
                events.Add(Entry(call, node, where));
            links.Add(_ => DropWrongPatterns(events, node, where));
            return events;
        }

        private void DropWrongPatterns(EventList events, Node node, XObject where) {
            foreach (var entry in events.Entries.ToArray()) {
                var operation = node.ComponentList.Select(c => Operations.Find(c.GetType(), entry.Operation, entry.Argument))
                    .FirstOrDefault(static o => o is not null);
                if (entry.Target is not null || operation is not { IsPattern: true }) continue;
                try { operation.Check(entry.Argument); }
                catch (Exception error) when (error is FormatException or OverflowException) {
                    ReportError(where, $"{entry.Operation}: {error.Message}");
                    events.Remove(entry);
                }
            }
        }

        /// <summary>"Operation", "Operation(argument)" or "path:Operation(argument)".</summary>
        private EventEntry Entry(string text, Node node, XObject where) {
            var entry = new EventEntry();
            int bracket = text.IndexOf('(');
            int colon = text.IndexOf(':');
            if (bracket > 0 && text.EndsWith(')')) {
                entry.Argument = text[(bracket + 1)..^1];
                text = text[..bracket];
            }
            if (colon > 0 && (bracket < 0 || colon < bracket)) {
                string target = text[..colon];
                text = text[(colon + 1)..];
                links.Add(top => {
                    var owner = (Node?)Resolve(typeof(Node), target, node, top, where);
                    entry.Target = owner?.ComponentList.Find(c => Operations.Find(c.GetType(), entry.Operation) is not null);
                    if (owner is not null && entry.Target is null) ReportError(where, $"'{target}' has no operation '{entry.Operation}'");
                });
            }
            entry.Operation = text;
            return entry;
        }

        /// <summary>A node by path from here, by path from the top, or by its name alone; or a component on it.</summary>
        private Thing? Resolve(Type type, string name, Node from, Node top, XObject where) {
            if (name.Length == 0) return null;
            var node = name == "." ? from : from.Find(name) ?? top.Find(name) ?? FindByName(top, name);
            Thing? found = node is null || type == typeof(Node) ? node : node.Get(type);
            if (found is null) ReportError(where, node is null ? $"there is no '{name}' in this template" : $"'{name}' has no {type.Name}");
            return found;
        }

        private static Node? FindByName(Node node, string name) {
            if (node.Name == name) return node;
            foreach (var child in node.Children) {
                if (FindByName(child, name) is { } found) return found;
            }
            return null;
        }

        /// <summary>A field written as an element: a list of items, a record, or a long text.</summary>
        private void SetFromElement(object? owner, XElement element, Node node) {
            string name = element.Name.LocalName;
            if (owner is null || Fields.Find(owner.GetType(), name) is not { } field) {
                ReportError(element, $"{owner?.GetType().Name ?? "nothing here"} has no field '{name}'");
                return;
            }
            try {
                if (Fields.ItemType(field.Type) is { } item && element.HasElements) {
                    var list = Fields.NewList(item);
                    foreach (var entry in element.Elements()) list.Add(Item(item, entry, node));
                    field.Set(owner, Fields.Finish(field.Type, item, list));
                }
                else if (Fields.IsRecord(field.Type)) field.Set(owner, Record(field.Type, element, node));
                else SetValue(owner, field, element.Value, node, element);
            }
            catch (Exception error) when (error is FormatException or OverflowException or InvalidCastException) {
                ReportError(element, error.Message);
            }
        }

        private object? Item(Type type, XElement element, Node node) {
            if (type == typeof(EventList)) return Events(element.Value, null, node, element);
            if (Fields.IsRecord(type)) return Record(type, element, node);
            if (Fields.ItemType(type) is { } inner && element.HasElements) {
                var list = Fields.NewList(inner);
                foreach (var entry in element.Elements()) list.Add(Item(inner, entry, node));
                return Fields.Finish(type, inner, list);
            }
            return Fields.Parse(type, element.Value);
        }

        private object Record(Type type, XElement element, Node node) {
            object record = Activator.CreateInstance(type)!;
            foreach (var attribute in element.Attributes()) {
                if (Fields.Find(type, attribute.Name.LocalName) is { } field) SetValue(record, field, attribute.Value, node, attribute);
                else ReportError(attribute, $"{type.Name} has no field '{attribute.Name.LocalName}'");
            }
            foreach (var child in element.Elements()) SetFromElement(record, child, node);
            return record;
        }
    }
}
