/*
 * Describes the tools of the panel apart from the rows that show them. A tool is made with its
 * label and callback, reports a FeatureType by which the manager picks a row template, and is then
 * handed the finished row through SetUiElement. From there control runs the other way: the row
 * raises OnApplied, OnValueApplied reads the row's text, and TypedElement turns that text into a T
 * for the callback. Subclasses differ in the type they parse to, in what they put into the row at
 * the start, and in their FeatureType.
 */
#pragma once
#include "core/utils/TextFormat.h"
#include "developer/panel/UiElements.h"
#include "engine/maths/Number.h"

namespace game {

/// Which template a row has.
enum class FeatureType : int32_t {
  None = 0,
  Toggle = 1,
  IntField = 2,
  FloatField = 3,
  StringField = 4,
  Enum = 5,
  Button = 6,
  DoubleField = 7,
  Label = 8,
  Skin = 9,
  Currency = 10,
  DateTime = 11,
  Performance = 12,
  Location = 13,
  InApps = 14,
};
ENUM(FeatureType, None, Toggle, IntField, FloatField, StringField, Enum, Button, DoubleField, Label, Skin, Currency,
     DateTime, Performance, Location, InApps)

/// One tool of the developer's panel: what it is called and what it does. The panel gives it its row.
class ElementBase : public Object {
 public:
  explicit ElementBase(std::string label) : Label(std::move(label)) {}
  // MarketingManager::AddElement also uses it as the name of the row's scene object.
  const std::string Label;
  // AddElement looks up the row template by this value, so a kind without an entry in
  // UiElementsContainer can't be added.
  virtual game::FeatureType FeatureType() const = 0;
  // Null until SetUiElement has run, which AddElement does once the row is instantiated.
  UiElementBase* UiElement() const { return _uiElement; }
  // An override calls the base version first, because that stores the row which UiElement()
  // returns and which OnValueApplied reads later.
  virtual void SetUiElement(UiElementBase& element) {
    _uiElement = &element;
    element.SetLabel(Label);
  }

 private:
  Ref<UiElementBase> _uiElement;
};

// Adds the way back from the row to the tool: what the user applies in the row arrives in
// OnValueApplied.
class ElementWithButton : public ElementBase {
 public:
  using ElementBase::ElementBase;
  void SetUiElement(UiElementBase& element) override {
    ElementBase::SetUiElement(element);
    // A row of another type still gets its label, but OnValueApplied is not connected to it.
    if (auto* row = dynamic_cast<UiElementWithButton*>(&element))
      row->OnApplied.Add(this, &ElementWithButton::OnValueApplied);
  }

 protected:
  virtual void OnValueApplied() {}
};

/// Calls back with what the row says.
template <class T>
class TypedElement : public ElementWithButton {
 public:
  using Apply = Callback<const T&>;
  explicit TypedElement(std::string label, Apply callback = {})
      : ElementWithButton(std::move(label)), _applyCallback(std::move(callback)) {}

  // Runs the text through ParseValue, then Convert, then the callback. Text that can't be
  // converted is logged and the callback still runs, with T() as its value: "abc" in an int field
  // gives 0.
  void SendCallback(const std::string& text) {
    const std::optional<T> value = Convert(ParseValue(text));
    if (!value) log::Error("Can't parse value");
    _applyCallback(value.value_or(T()));
  }

 protected:
  // Lets a subclass tidy the text before it is converted, as FractionElement does with commas.
  virtual std::string ParseValue(const std::string& text) const { return text; }
  void OnValueApplied() override { SendCallback(UiElement()->Value()); }

 private:
  // The branch is chosen at compile time by T. A string passes unchanged, so it can't fail; a bool
  // has to equal exactly what ToText writes for true or false; other types go through ToNumber.
  static std::optional<T> Convert(const std::string& text) {
    if constexpr (std::is_same_v<T, std::string>)
      return text;
    else if constexpr (std::is_same_v<T, bool>)
      return text == ToText(true) ? std::optional(true) : text == ToText(false) ? std::optional(false) : std::nullopt;
    else
      return engine::ToNumber<T>(text);
  }
  Apply _applyCallback;
};

// Starts its row with a value, where a plain TypedElement leaves the row as the template has it.
template <class T>
class FieldElement : public TypedElement<T> {
 public:
  FieldElement(std::string label, typename TypedElement<T>::Apply callback, T defaultValue = T())
      : TypedElement<T>(std::move(label), std::move(callback)), _defaultValue(std::move(defaultValue)) {}
  void SetUiElement(UiElementBase& element) override {
    // The base call comes first, so OnApplied is already connected when the default is put into
    // the row.
    TypedElement<T>::SetUiElement(element);
    // ToText is also what Convert compares a bool with, so a toggle's default reads back as the
    // same value.
    element.SetValue(ToText(_defaultValue));
  }

 private:
  T _defaultValue;
};

/// Applies its default at once.
class ToggleElement : public FieldElement<bool> {
 public:
  using FieldElement::FieldElement;
  game::FeatureType FeatureType() const override { return FeatureType::Toggle; }
};
class IntFieldElement : public FieldElement<int> {
 public:
  using FieldElement::FieldElement;
  game::FeatureType FeatureType() const override { return FeatureType::IntField; }
};
class StringFieldElement : public FieldElement<std::string> {
 public:
  using FieldElement::FieldElement;
  game::FeatureType FeatureType() const override { return FeatureType::StringField; }
};
/// Takes a point and a comma, whatever the tester's keyboard has.
template <class T>
class FractionElement : public FieldElement<T> {
 public:
  using FieldElement<T>::FieldElement;

 protected:
  std::string ParseValue(const std::string& text) const override {
    std::string number = text;
    // "1,5" becomes "1.5" before ToNumber sees it; text with a point is left as it is.
    std::replace(number.begin(), number.end(), ',', '.');
    return number;
  }
};
class FloatFieldElement : public FractionElement<float> {
 public:
  using FractionElement::FractionElement;
  game::FeatureType FeatureType() const override { return FeatureType::FloatField; }
};
class DoubleFieldElement : public FractionElement<double> {
 public:
  using FractionElement::FractionElement;
  game::FeatureType FeatureType() const override { return FeatureType::DoubleField; }
};

/// One of several.
class EnumElement : public TypedElement<std::string> {
 public:
  EnumElement(std::string label, Apply callback, std::vector<std::string> values)
      : TypedElement(std::move(label), std::move(callback)), _values(std::move(values)) {}
  game::FeatureType FeatureType() const override { return FeatureType::Enum; }
  void SetUiElement(UiElementBase& element) override {
    TypedElement::SetUiElement(element);
    // The choices are the texts themselves, and the callback gets the chosen text rather than its
    // index.
    if (auto* row = dynamic_cast<EnumUiElement*>(&element)) row->SetValues(_values);
  }

 private:
  std::vector<std::string> _values;
};

// Needs nothing from the row but the press: the callback has no argument and the row's value is
// not read.
class ButtonElement : public ElementWithButton {
 public:
  ButtonElement(std::string label, Callback<> callback)
      : ElementWithButton(std::move(label)), _callback(std::move(callback)) {}
  game::FeatureType FeatureType() const override { return FeatureType::Button; }

 protected:
  void OnValueApplied() override { _callback(); }

 private:
  Callback<> _callback;
};

/// Begins a group.
class LabelElement : public TypedElement<std::string> {
 public:
  explicit LabelElement(std::string label) : TypedElement(std::move(label)) {}
  game::FeatureType FeatureType() const override { return FeatureType::Label; }
};

}  // namespace game
