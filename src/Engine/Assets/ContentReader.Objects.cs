/*
 * Builds scenes, templates and data assets from JSON through nested callbacks, each of which finds
 * the reader at the value it is to read. ReadScene, ReadTemplate, ReadAssets and ReadPlain are the
 * ways in; entities pass through ReadEntity, which comes back to itself for children. Whatever has
 * an id is put into _ids, where queued references look it up later, so a reference may stand
 * before the thing it names. Order in the text counts: "template" and "$type" decide which object
 * the rest is read into and so must come first.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Newtonsoft.Json;

namespace Emberwold.Engine;

public sealed partial class ContentReader
{
    /// <summary>The roots of a scene, one at a time. They come to life when the whole file is read.</summary>
    internal IEnumerable<Entity> ReadScene()
    {
        // Each Next moves on by one token, so the tests follow the order of the file. As an
        // iterator this runs only when the first entity is asked for, and a wrong opening is
        // reported then.
        if (Next() != JsonToken.StartObject || Next() != JsonToken.PropertyName || (string)_json.Value! != "entities"
            || Next() != JsonToken.StartArray)
        {
            throw Wrong("a scene is { entities: [ … ] }");
        }

        while (Next() != JsonToken.EndArray)
        {
            yield return ReadEntity();
        }

        if (Next() != JsonToken.EndObject)
        {
            throw Wrong("a scene has nothing but its entities");
        }
    }

    internal Template ReadTemplate(string path)
    {
        // ReadEntity expects the reader to stand at the opening of the record, so one step is
        // needed first.
        Next();
        Entity root = ReadEntity(isTemplateRoot: true);
        // Only components on the root itself are told, not those of its children. References have
        // merely been queued by now, so a component can't count on them here.
        foreach (ITemplateReader component in root.ComponentList.OfType<ITemplateReader>())
        {
            component.OnTemplateRead(path);
        }

        // The ids go along with the root because CopyTemplate needs them to tell which copy
        // belongs to which id.
        return new Template(root, _ids);
    }

    /// <summary>One data asset or a list of them, by id; the first also has the empty id.</summary>
    internal IReadOnlyDictionary<string, DataAsset> ReadAssets(string name)
    {
        var assets = new Dictionary<string, DataAsset>();
        if (Next() == JsonToken.StartArray)
        {
            // A list with the ids "start" and "bye" gives three keys: "" and "start" for the first
            // asset, "bye" for the second.
            ReadList(() => ReadAsset(name, assets));
        }
        else
        {
            ReadAsset(name, assets);
        }

        return assets;
    }

    /// <summary>A file that is one plain record.</summary>
    internal T ReadPlain<T>()
        where T : new()
    {
        Next();
        var record = (T)ReadNested(typeof(T), null);
        // ReadTemplate and ReadAssets leave Finish to Assets, which caches the result before it.
        // Nobody caches a plain record, so it is finished here.
        Finish();
        return record;
    }

    private void ReadAsset(string fileName, Dictionary<string, DataAsset> assets)
    {
        DataAsset? asset = null;
        ReadRecord(property =>
        {
            if (asset is null)
            {
                // Without the class there is no object to put fields into, so any other first
                // property is refused.
                asset = property == "$type"
                    ? (DataAsset)ClassInfo.Of(ReadTypeName(typeof(DataAsset))).Make()
                    : throw Wrong("'$type' must come first");
                asset.Name = fileName;
                // Succeeds for the first asset of the file only; later ones find the empty id
                // taken.
                assets.TryAdd("", asset);
                return;
            }

            switch (property)
            {
                case "$id":
                    string id = Read<string>();
                    // Comes before the entry in assets: it refuses empty and repeated ids, which
                    // would otherwise overwrite another asset there.
                    AddId(id, asset);
                    assets[id] = asset;
                    // In "Quests/Smuggler" the first asset stays "Smuggler", even with an id, and
                    // a later one with the id "bye" is called "bye". Of "$id" and "$name", the one
                    // further down decides the name.
                    asset.Name = assets[""] == asset ? fileName : id;
                    break;
                case "$name":
                    asset.Name = Read<string>();
                    break;
                default:
                    ReadField(asset, property);
                    break;
            }
        });
        // Only an empty record gets here, as any property has either made the asset or thrown.
        if (asset is null)
        {
            throw Wrong("an asset needs a '$type'");
        }
    }

    private void AddId(string id, EngineObject named)
    {
        // Both signs have a meaning in references: "#" begins one that points into the file, and
        // "/" parts a placed template's id from the ids inside it.
        if (id.Length == 0 || id.AsSpan().ContainsAny("#/"))
        {
            throw Wrong($"'{id}' can't be an id");
        }

        if (!_ids.TryAdd(id, named))
        {
            throw Wrong($"the id '{id}' stands twice in this file");
        }
    }

    /// <summary>A template that begins with another one is a variant of it, and goes by the same ids inside.</summary>
    private Entity ReadEntity(bool isTemplateRoot = false, bool isInRectangle = false)
    {
        // Stays null until the first property is seen, which is how a "template" that comes too
        // late is noticed.
        Entity? entity = null;
        Dictionary<string, EngineObject>? inside = null;
        ReadRecord(property =>
        {
            if (property == "template")
            {
                if (entity is not null)
                {
                    throw Wrong("'template' must come first");
                }

                entity = CopyTemplate(Read<string>(), out inside);
                // A variant takes over the ids as they are: "lid" stays "lid". Giving that id to
                // something else in the variant is then refused by AddId as a repetition.
                foreach ((string inner, EngineObject named) in isTemplateRoot ? inside : [])
                {
                    _ids[inner] = named;
                }

                return;
            }

            entity ??= Entity.MakeUnborn(isInRectangle);
            if (property == "id")
            {
                string id = Read<string>();
                AddId(id, entity);
                // A template placed as "crate1" with a "lid" inside is reached by "crate1/lid";
                // placed within another template called "yard", by "yard/crate1/lid". Without an
                // id of its own, what is inside can't be referred to from this file.
                foreach ((string inner, EngineObject named) in inside ?? [])
                {
                    _ids[id + "/" + inner] = named;
                }

                // The id becomes the name only while that is still "Entity". A name from the
                // template or from an earlier "name" stays, and a later "name" replaces the id.
                if (entity.Name == "Entity")
                {
                    entity.Name = id;
                }
            }
            else
            {
                ReadEntityProperty(entity, property, inside);
            }
        });
        return entity ?? Entity.MakeUnborn(isInRectangle);
    }

    private Entity CopyTemplate(string path, out Dictionary<string, EngineObject> inside)
    {
        inside = new Dictionary<string, EngineObject>();
        // Reads the other file with a reader of its own unless it is cached. A template that
        // contains itself ends there with a ContentException.
        Template template = Assets.LoadTemplate(path) ?? throw Wrong($"there is no template '{path}'");
        NameNotes.Current?.Add(_file, NameRole.Template, "", path + Assets.TemplateExtension, _json.LineNumber);
        Entity copy = Copier.Copy(template.Root, template.Ids, inside);
        // Sets the name that ReadEntity then compares with "Entity" when it comes to an id.
        copy.Name = template.Root.Name;
        return copy;
    }

    /// <summary>The same reading serves for new entities and for changes to a copied template.</summary>
    private void ReadEntityProperty(Entity entity, string property, Dictionary<string, EngineObject>? inside)
    {
        switch (property)
        {
            case "name":
                entity.Name = Read<string>();
                break;
            case "tag":
                entity.Tag = Read<string>();
                break;
            case "layer":
                entity.Layer = ReadLayer();
                break;
            case "active":
                entity.IsSelfActive = Read<bool>();
                break;
            case "static":
                entity.IsStatic = Read<bool>();
                break;
            case "position":
                entity.Transform.LocalPosition = Read<Vector3>();
                break;
            case "rotation":
                entity.Transform.LocalRotation = Read<Quaternion>();
                break;
            case "scale":
                // A single number scales evenly: 2 becomes (2, 2, 2).
                entity.Transform.LocalScale = TryReadNumber(out double size) ? new Vector3((float)size) : Read<Vector3>();
                break;
            case "rect":
                ReadRectangle(entity);
                break;
            case "components":
                ReadList(() => ReadComponent(entity, isChange: inside is not null));
                break;
            case "children":
                // A child is linked only after it has been read, so it has no parent yet when its
                // own "rect" comes. Whether it starts with a rectangle depends on the parent at
                // this moment.
                ReadList(() => ReadEntity(isInRectangle: entity.HasRectangle).Transform.LinkTo(entity.Transform));
                break;
            case "inside" when inside is not null:
                ReadRecord(id =>
                {
                    // The ids are the template's own, without the prefix of the placed entity. An
                    // id that belongs to a component is refused.
                    Entity inner = inside.GetValueOrDefault(id) as Entity ?? throw Wrong($"the template has no entity with the id '{id}'");
                    // Handing on the same ids lets an inner entity have its components changed,
                    // too. It can't take "id" or "template", which only ReadEntity knows.
                    ReadRecord(change => ReadEntityProperty(inner, change, inside));
                });
                break;
            default:
                throw Wrong($"an entity has no '{property}'. It has: template, id, name, tag, layer, active, static, position, "
                    + "rotation, scale, rect, components, children, and with a template: inside");
        }
    }

    private int ReadLayer()
    {
        if (TryReadText(out string name))
        {
            int layer = Layers.Find(name);
            return layer >= 0 ? layer : throw Wrong($"there is no layer '{name}'");
        }

        int number = Read<int>();
        return number is >= 0 and < 32 ? number : throw Wrong("layers go from 0 to 31");
    }

    private void ReadRectangle(Entity entity)
    {
        if (!entity.HasRectangle)
        {
            // The kind of transform can change only while nothing is linked to it, neither
            // children nor a parent.
            if (entity.Transform.ChildCount > 0 || entity.Transform.Parent is not null)
            {
                throw Wrong("'rect' must stand before the children, and can't be given to what a template made without one");
            }

            entity.UseRectangle();
        }

        // Asked for only after UseRectangle, so that the fields go into the transform the entity
        // has from then on.
        Transform rectangle = entity.Transform;
        ReadRecord(name =>
        {
            if (!rectangle.TryReadShortForm(this, name))
            {
                ReadField(rectangle, name);
            }
        });
        // ReadField writes straight into fields, past any property, so the transform has to take
        // them up once all are there.
        rectangle.TakeFields();
    }

    /// <summary>On a copied template, a component whose type is there already is changed; another one is added.</summary>
    private void ReadComponent(Entity entity, bool isChange)
    {
        Component? component = null;
        ReadRecord(property =>
        {
            if (component is null)
            {
                Type type = property == "$type" ? ReadTypeName(typeof(Component)) : throw Wrong("'$type' must come first");
                // The type must match exactly, and the first such component is taken: a derived
                // class counts as another type and is added.
                component = isChange ? entity.ComponentList.Find(present => present.GetType() == type) : null;
                if (component is null)
                {
                    component = (Component)ClassInfo.Of(type).Make();
                    entity.Attach(component);
                }

                return;
            }

            switch (property)
            {
                case "$id":
                    AddId(Read<string>(), component);
                    break;
                case "$enabled":
                    component.ComponentEnabled = Read<bool>();
                    break;
                default:
                    ReadField(component, property);
                    break;
            }
        });
        if (component is null)
        {
            throw Wrong("a component needs a '$type'");
        }
    }
}
